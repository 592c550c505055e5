// Covers the screen while scenes change under it. It begins with Init, uncovers when an event says
// so, and then destroys itself.
//
//   co_await screens.ShowSceneTransitionAwaitable(SceneTransitionType::Star, {}, token);   // covered
//   co_await Scenes::Load("Game");
//   EventBus::FinalizeTransition.Raise();                                                // uncovers
#pragma once

#include <memory>
#include <vector>

#include "client/core/behaviours/previewable_tween.h"
#include "client/presentation/screen_transition_data.h"

namespace client {

class SceneScreenTransition : public PreviewableTween {
 public:
  enum class TweenType { Show, Hide };  // its previews

  Tween GetPreviewTween(int index) override;
  void OnCreated() override;

  // The data may be none.
  virtual void Init(std::shared_ptr<ScreenTransitionData> newData, bool play) = 0;
  virtual void OnBeforeShow() {}
  virtual void OnBeforeHide() {}
  virtual Tween GetShowTween() = 0;
  virtual Tween GetHideTween() = 0;

  void Show();
  void Hide();
  // Developers may call either from a template: "TestStart", "TestHide".
  static void Describe(Type<SceneScreenTransition>& type);

 protected:
  // Calls one of the data's actions, if there are any, and no action twice.
  using Action = std::function<void()> ScreenTransitionData::*;
  void tell(const std::shared_ptr<ScreenTransitionData>& data, Action action);

 private:
  std::vector<Action> told;

  friend FIELDS_OF(SceneScreenTransition, PreviewableTween)
};

}  // namespace client
