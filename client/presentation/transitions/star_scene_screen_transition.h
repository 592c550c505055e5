#pragma once

#include "client/presentation/transitions/scene_screen_transition.h"
#include "engine/ui/canvas_group.h"

namespace client {

// A spinning star grows over the screen and shows the game's logo. It uncovers with
// EventBus::FinalizeTransition.
class StarSceneScreenTransition : public SceneScreenTransition {
 public:
  void OnCreated() override;
  void OnDestroyed() override;
  void Init(std::shared_ptr<ScreenTransitionData> newData, bool play) override;
  void OnBeforeShow() override;
  Tween GetShowTween() override;
  Tween GetHideTween() override;

 private:
  Ref<SceneObject> Logo;
  Ref<CanvasGroup> Icon;
  Ref<SceneObject> Mask;  // the star
  std::shared_ptr<ScreenTransitionData> data;

  friend FIELDS_OF(StarSceneScreenTransition, SceneScreenTransition, Logo, Icon, Mask)
};

}  // namespace client
