// The button of one knick-knack slot: it grows when the knick-knack is chosen, and fades when it is
// used up. A player's own one also says what the chosen knick-knack does.
#pragma once

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/tween/ease.h"
#include "engine/ui/canvas.h"

namespace client {

class KnickKnackButtonView : public Component {
 public:
  enum class State { None, Selected, Unselected, Disabled };
  struct AnimationData {
    float Duration = 0;  // seconds
    float Scale = 1;
    Asset<engine::Sprite> Sprite;
    int SortingOrder = 0;
    engine::Ease Ease = engine::Ease::OutQuad;
    friend FIELDS(AnimationData, Duration, Scale, Sprite, SortingOrder, Ease)
  };

  // Each does nothing when the button is in that state already.
  void SetAsSelected() { Enter(State::Selected, animationDataSelected); }
  void SetAsUnselected() { Enter(State::Unselected, animationDataUnselected); }
  void SetAsDisabled() { Enter(State::Disabled, animationDataDisabled); }
  void SetKnickKnackSelected(bool isSelected) { isSelected ? SetAsSelected() : SetAsUnselected(); }

  void AfterUpdate() override;

 private:
  void Enter(State newState, const AnimationData& data);
  void Animate(const AnimationData& data);

  Ref<Image> imageKnickKnackContainer;
  Ref<UiObject> rectKnickKnackContainer;
  Ref<Canvas> sortingGroupCanvas;
  Ref<SceneObject> caption;  // may be none
  AnimationData animationDataSelected, animationDataUnselected, animationDataDisabled;
  State state = State::None;

  friend FIELDS_OF(KnickKnackButtonView, Component, imageKnickKnackContainer,
                   rectKnickKnackContainer, sortingGroupCanvas, caption, animationDataSelected,
                   animationDataUnselected, animationDataDisabled)
};

}  // namespace client
