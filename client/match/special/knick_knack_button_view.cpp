/*
 * Moves a button between its looks by tweening the scale and swapping sprite and sorting order at
 * once. The caption, if there is one, follows the tip position of the player UI.
 */
#include "client/match/special/knick_knack_button_view.h"

#include "client/hud/player_ui.h"
#include "client/presentation/camera/camera_utils.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(KnickKnackButtonView)

void KnickKnackButtonView::Enter(State newState, const AnimationData& data) {
  // Without this a repeated call would start the tween again. The first call gets through, since
  // state starts as None.
  if (state == newState) return;
  Animate(data);
  state = newState;
  if (caption) caption->SetActive(state == State::Selected);
}

void KnickKnackButtonView::AfterUpdate() {
  if (!caption || !caption->IsActive() || !PlayerUI::Instance) return;
  caption->SetWorldPosition({PlayerUI::Instance->TipPosition().XY(), 0});
  caption->SetScale(One * CameraUtils::SizeOfMatch(*caption->Parent()));
}

void KnickKnackButtonView::Animate(const AnimationData& data) {
  ScaleTo(*rectKnickKnackContainer, One * data.Scale, data.Duration).SetEase(data.Ease);
  sortingGroupCanvas->SortingOrder = data.SortingOrder;
  imageKnickKnackContainer->SetSprite(data.Sprite);
}

}  // namespace client
