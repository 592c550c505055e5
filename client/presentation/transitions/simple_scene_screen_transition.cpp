/*
 * Fades a background in as the cover, and out again once the game scene is ready, then destroys
 * its own object. Init has to keep the data before it calls Show, since the fade reports through
 * it.
 */
#include "client/presentation/transitions/simple_scene_screen_transition.h"

#include "client/core/events/event_bus.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(SimpleSceneScreenTransition)

void SimpleSceneScreenTransition::OnCreated() {
  SceneScreenTransition::OnCreated();
  EventBus::OnGameSceneReady.Add(this, &SimpleSceneScreenTransition::Hide);
}

void SimpleSceneScreenTransition::OnDestroyed() {
  EventBus::OnGameSceneReady.Remove(this, &SimpleSceneScreenTransition::Hide);
}

// Shows in either case; the flag isn't read.
void SimpleSceneScreenTransition::Init(std::shared_ptr<ScreenTransitionData> newData, bool) {
  data = std::move(newData);
  Show();
}

void SimpleSceneScreenTransition::OnBeforeShow() {
  background->SetAlpha(0);
  KillTweens(background);
}

Tween SimpleSceneScreenTransition::GetShowTween() {
  return FadeTo(*background, 1, duration).OnComplete([this] {
    tell(data, &ScreenTransitionData::ShowComplete);
  });
}

void SimpleSceneScreenTransition::OnBeforeHide() {
  CompleteTweens(background);  // who waits for the cover goes on
  // Told as the uncovering begins, and after the fade in was brought to its end, so that
  // ShowComplete comes first.
  tell(data, &ScreenTransitionData::HideComplete);
}

Tween SimpleSceneScreenTransition::GetHideTween() {
  return FadeTo(*background, 0, duration).OnComplete([this] { Object().Destroy(); });
}

}  // namespace client
