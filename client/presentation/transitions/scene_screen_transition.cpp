/*
 * Shows and hides a cover through hooks and tweens that subclasses supply, and keeps its object
 * alive while scenes change. Each way prepares first and then asks for its tween; tell passes word
 * to whoever waits.
 */
#include "client/presentation/transitions/scene_screen_transition.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SceneScreenTransition)

void SceneScreenTransition::Describe(Type<SceneScreenTransition>& type) {
  type.Operation("TestStart", &SceneScreenTransition::Show);
  type.Operation("TestHide", &SceneScreenTransition::Hide);
}

void SceneScreenTransition::OnCreated() { Object().OutliveScenes(); }

Tween SceneScreenTransition::GetPreviewTween(int index) {
  switch (TweenType(index)) {
    case TweenType::Show:
      return GetShowTween();
    case TweenType::Hide:
      return GetHideTween();
  }
  // An index that names no preview gives an empty tween.
  return {};
}

void SceneScreenTransition::Show() {
  OnBeforeShow();
  GetShowTween();
}

void SceneScreenTransition::Hide() {
  OnBeforeHide();
  if (IsLive()) GetHideTween();  // a second call may end the first one's fade, and with it this
}

void SceneScreenTransition::tell(const std::shared_ptr<ScreenTransitionData>& data, Action action) {
  if (!data || std::find(told.begin(), told.end(), action) != told.end()) return;
  // Noted before the call, so a call that leads back here isn't repeated.
  told.push_back(action);
  if (const auto call = (*data).*action) call();
}

}  // namespace client
