#pragma once

#include "client/presentation/transitions/scene_screen_transition.h"
#include "engine/ui/canvas_group.h"

namespace client {

// A plain fade. It uncovers once the match's scene is ready, and says that it is hidden when it
// begins to.
class SimpleSceneScreenTransition : public SceneScreenTransition {
 public:
  void OnCreated() override;
  void OnDestroyed() override;
  void Init(std::shared_ptr<ScreenTransitionData> newData, bool play) override;
  void OnBeforeShow() override;
  void OnBeforeHide() override;
  Tween GetShowTween() override;
  Tween GetHideTween() override;

 private:
  Ref<CanvasGroup> background;
  float duration = 0.3f;
  std::shared_ptr<ScreenTransitionData> data;

  friend FIELDS_OF(SimpleSceneScreenTransition, SceneScreenTransition, background, duration)
};

}  // namespace client
