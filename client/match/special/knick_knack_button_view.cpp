#include "client/match/special/knick_knack_button_view.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(KnickKnackButtonView)

void KnickKnackButtonView::Enter(State newState, const AnimationData& data) {
  if (state == newState) return;
  Animate(data);
  state = newState;
}

void KnickKnackButtonView::Animate(const AnimationData& data) {
  ScaleTo(*rectKnickKnackContainer, One * data.Scale, data.Duration).SetEase(data.Ease);
  sortingGroupCanvas->SortingOrder = data.SortingOrder;
  imageKnickKnackContainer->SetSprite(data.Sprite);
}

}  // namespace client
