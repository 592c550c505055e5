/*
 * Moves a player's tray in and out with the turns and turns a tap into a simulation command. Match
 * events lead to ShowActive or ShowInactive, which set whether slots can be tapped and then call
 * Animate; that one checks the predicted frame before AnimateVisible starts a slide. A tap comes
 * back from the slots through the listener set in Bind, and changes nothing here itself: it only
 * sends input.
 */
#include "client/hud/trays/split_tray.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/hud/game_ui_config.h"
#include "client/hud/trays/tray_slot.h"
#include "client/match/game_start_data.h"
#include "client/match/launcher/local_input.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

using lockstep::PlayerHandle;
using simulation::Frame;

REGISTER_TYPE(SplitTray)

void SplitTray::OnCreated() {
  // AnimateVisible slides between zero and Offset, so this hidden start matches it only if the
  // tray stands at zero in the scene.
  Object().SetPosition(Object().Position() + Offset);
  SubscribeToMatch<lockstep::CallbackGameStarted>(
      *this, [this](const auto& started) { OnGameStarted(PredictedFrame(*started.Game)); });
}

void SplitTray::OnGameStarted(const Frame& frame) {
  // A match can report its start more than once; without the flag each handler would run twice per
  // event.
  if (isSubscribed || frame.GameConfig().Flags.BlitzMode) return;
  isSubscribed = true;
  SubscribeToMatch<simulation::EventTurnStarted>(
      *this, [this](const auto& e) { SetActiveState(PredictedFrame(*e.Game)); });
  // After a resync the turn may belong to somebody else, and no turn event need tell of it.
  SubscribeToMatch<lockstep::CallbackGameResynced>(
      *this, [this](const auto& resynced) { SetActiveState(PredictedFrame(*resynced.Game)); });
  SubscribeToMatch<simulation::EventTurnEnded>(*this, [this](const auto& e) {
    if (e.PlayerRef.Seat() == PlayerIndex && !e.isLastTurn) ShowInactive();
  });
  EventBus::Tutorial::SetUiConfig.Add(this, &SplitTray::OnSetUiConfig);
}

void SplitTray::OnDestroyed() {
  EventBus::Tutorial::SetUiConfig.Remove(this, &SplitTray::OnSetUiConfig);
}

void SplitTray::Bind(int player) {
  PlayerIndex = player;
  Row->SetClickListener([this](int trayIndex) { OnBubbleClick(trayIndex); });
  Row->Init(player);
  for (const Ref<TraySlot>& slot : Row->Slots) slot->Init(player);
}

void SplitTray::SetActiveState(const Frame& frame) {
  if (frame.HasActivePlayer() && frame.ActivePlayerRef().Seat() == PlayerIndex)
    ShowActive(frame);
  else
    ShowInactive();
}

// The tray also comes in for a remote or computer player, but then can't be tapped. The UI config
// has the last word on whether it is seen.
void SplitTray::ShowActive(const Frame& frame) {
  SetInteractable(PlayerUtils::IsPlayerLocalHuman(frame, frame.ActivePlayerRef()));
  OnSetUiConfig(*ServiceLocator::GameHostService().GameStartData()->UIConfig);
}

void SplitTray::ShowInactive() {
  SetInteractable(false);
  Animate(false);
}

void SplitTray::OnSetUiConfig(const GameUIConfig& config) {
  // The config needs an entry for each seat that has a tray: at() throws otherwise.
  Animate(config.Trays.at(static_cast<size_t>(PlayerIndex)));
}

void SplitTray::SetInteractable(bool active) { Row->SetInteractable(active); }

Tween SplitTray::Animate(bool newVisible) {
  const Frame* frame = PredictedFrame();
  if (!frame || frame->Global().GameState == simulation::GameState::Ended) return {};
  // Between turns a tray may only leave, whatever was asked for.
  if (!frame->HasActivePlayer()) return visible ? AnimateVisible(false) : Tween();
  const bool isItsTurn = frame->ActivePlayerRef().Seat() == PlayerIndex;
  // A request to show the tray of seat 1 during the turn of seat 0 is dropped, not kept for later.
  if (newVisible == visible || (newVisible && !isItsTurn)) return {};
  return AnimateVisible(newVisible);
}

Tween SplitTray::AnimateVisible(bool newVisible) {
  visible = newVisible;
  // A slide still running would pull the tray towards its old goal.
  slide.Kill();
  slide = MoveTo(Object(), visible ? Vector3() : Offset, 0.5f)
              .SetEase(visible ? Ease::OutBack : Ease::InBack)
              .SetDelay(visible ? InDelay : 0);
  if (visible && PlayerUtils::IsPlayerLocal(PlayerHandle::OfSeat(PlayerIndex)))
    slide.OnComplete([this] {
      for (const Ref<TraySlot>& slot : Row->Slots) slot->PlayStartAnimation();
    });
  return slide;
}

void SplitTray::OnBubbleClick(int trayIndex) {
  const Frame* frame = PredictedFrame();
  const PlayerHandle player = PlayerHandle::OfSeat(PlayerIndex);
  if (!frame || !PlayerUtils::IsPlayerLocal(player) || !LocalInput::Instance) return;
  const auto tray = frame->Global().Players[PlayerIndex].BubbleTray(*frame);
  // With counts 2, 0, 1 a tap on slot 1 is ignored, and one on slot 2 sends 2. The range check
  // also keeps the cast to a byte below from wrapping a negative index.
  if (trayIndex < 0 || trayIndex >= tray.Count() || tray[trayIndex] <= 0) return;
  EventBus::GameEvents::BubbleSelectedByPlayer.Raise();
  LocalInput::Instance->SetInputCommand(PlayerIndex, simulation::InputCommand::SelectBubble,
                                        static_cast<uint8_t>(trayIndex));
}

}  // namespace client
