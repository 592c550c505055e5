/*
 * Watches the simulated network of the relay client and slides the bar in while outgoing loss or
 * lag reaches its threshold. Update asks for a state each frame, and SetVisible starts a tween
 * only when that differs from the state held.
 */
#include "client/hud/notices/network_notification_bar.h"

#include "client/online/rooms/relay_client.h"
#include "client/online/rooms/room_client.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(NetworkNotificationBar)

void NetworkNotificationBar::OnStarted() {
  Content->SetAnchoredPosition({Content->AnchoredPosition().X, Height});
  Content->SetActive(false);
}

void NetworkNotificationBar::Update() {
  // Without a client the bar keeps the state it had.
  if (!RelayClient::Client) return;
  const NetworkSimulation& network = RelayClient::Client->Simulation();
  SetVisible(network.OutgoingLossPercentage >= PacketLossThreshold ||
             network.OutgoingLag >= OutgoingLagThreshold);
}

void NetworkNotificationBar::SetVisible(bool newVisible) {
  if (newVisible != visible) GetPreviewTween(0);
}

Tween NetworkNotificationBar::GetPreviewTween(int) {
  UiObject& content = *Content;
  KillTweens(&content);
  // Each call flips the state, so whoever wants a particular one goes through SetVisible.
  visible = !visible;
  if (visible) content.SetActive(true);
  return MoveAnchoredTo(content, {content.AnchoredPosition().X, visible ? 0 : Height}, 0.5f)
      .OnComplete([this] {
        // Switched off only after the slide out, or the way up would not be seen.
        if (!visible) Content->SetActive(false);
      });
}

void NetworkNotificationBar::PreviewStopped(int) {
  Content->SetAnchoredPosition({Content->AnchoredPosition().X, 0});
  Content->SetActive(true);
}

}  // namespace client
