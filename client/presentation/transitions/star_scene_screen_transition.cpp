/*
 * Covers the screen with a growing star and later shrinks it away, destroying the object at the
 * end. Init calls Show at once, while Hide waits for EventBus::FinalizeTransition. The show and
 * hide sequences are both tied to this object, so building either one first kills what is still
 * running. The end of each is told through data.
 */
#include "client/presentation/transitions/star_scene_screen_transition.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(StarSceneScreenTransition)

namespace {

void PlaySound() {
  if (!ServiceLocator::ServicesController) return;  // in tests
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Menu.StarTransition);
}

}  // namespace

void StarSceneScreenTransition::OnCreated() {
  SceneScreenTransition::OnCreated();
  EventBus::FinalizeTransition.Add(this, &StarSceneScreenTransition::Hide);
}

void StarSceneScreenTransition::OnDestroyed() {
  // Pairs with OnCreated, so that the bus doesn't call an object that is gone.
  EventBus::FinalizeTransition.Remove(this, &StarSceneScreenTransition::Hide);
}

void StarSceneScreenTransition::Init(std::shared_ptr<ScreenTransitionData> newData, bool) {
  data = std::move(newData);
  Show();
}

void StarSceneScreenTransition::OnBeforeShow() {
  Logo->SetScale({});
  Mask->SetScale({});
  Icon->SetAlpha(0);
  const Camera* camera =
      ServiceLocator::ServicesController ? ServiceLocator::CameraRig().Transition() : nullptr;
  if (!camera) return;
  Vector3 place = Object().WorldPosition();
  // Only the height follows the camera; x and z stay.
  place.Y = camera->Object().WorldPosition().Y;
  Object().SetWorldPosition(place);
}

Tween StarSceneScreenTransition::GetShowTween() {
  KillTweens(this);
  Sequence show = Sequence::New(this);
  show.Append(ScaleTo(*Mask, One * 15, 1).SetEase(Ease::InCubic));
  show.Insert(0.5f, TurnTo(*Mask, {0, 0, -360}, 1).SetEase(Ease::OutCubic));
  show.Insert(0.5f, ScaleTo(*Logo, One, 1).SetEase(Ease::OutBack));
  show.Insert(0.75f, FadeTo(*Icon, 1, 0.25f));
  // The turn and the logo end at 1.5 s, so the cover stays for two seconds more and ShowComplete
  // comes at 3.5 s.
  show.AppendGap(2);
  show.OnComplete([this] { tell(data, &ScreenTransitionData::ShowComplete); });
  PlaySound();
  return show;
}

Tween StarSceneScreenTransition::GetHideTween() {
  KillTweens(this);
  Sequence hide = Sequence::New(this);
  hide.Append(FadeTo(*Icon, 0, 0.4f));
  hide.Insert(0.1f, ScaleTo(*Mask, {}, 1));
  hide.Insert(0.1f, TurnTo(*Mask, {0, 0, 360}, 1.5f).SetEase(Ease::OutCubic));
  hide.OnComplete([this] {
    // Told before the object goes, at 1.6 s: the turn starts at 0.1 and takes 1.5.
    tell(data, &ScreenTransitionData::HideComplete);
    Object().Destroy();
  });
  PlaySound();
  return hide;
}

}  // namespace client
