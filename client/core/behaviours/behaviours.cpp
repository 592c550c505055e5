// The small behaviours of this folder.
#include "client/core/behaviours/animation_event_trigger.h"
#include "client/core/behaviours/animation_on_kill.h"
#include "client/core/behaviours/destroy.h"
#include "client/core/behaviours/device_screen_keep_alive.h"
#include "client/core/behaviours/fps_counter.h"
#include "client/core/behaviours/gunner_laser_effect.h"
#include "client/core/behaviours/local_rotation_constant.h"
#include "client/core/behaviours/lock_rotation.h"
#include "client/core/behaviours/platform_dependant.h"
#include "client/core/behaviours/preview_object.h"
#include "client/core/behaviours/rotate.h"
#include "client/core/behaviours/sine.h"
#include "client/core/behaviours/spline_rotator.h"
#include "client/core/behaviours/texture_scroller.h"
#include "client/core/behaviours/update_dispatcher.h"
#include "engine/device/window.h"
#include "engine/math/random.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/time/clock.h"

namespace client {

// --- Movement

REGISTER_TYPE(Rotate)
void Rotate::OnStarted() {
  // The speed is drawn once and kept. The start angle is the turn this speed makes in a random
  // part of 1000 seconds, so copies with equal limits still start apart, while an axis of speed 0
  // starts at 0.
  speed = Lerp(SpeedMin, SpeedMax, Random::Value());
  Object().SetAngles(speed * Random::Value() * 1000);
}
void Rotate::Update() { Object().Turn(speed * Time::Delta()); }

REGISTER_TYPE(Sine)
void Sine::Update() {
  // The place comes from the clock and not from the last place, so no error adds up and a position
  // set elsewhere is overwritten. An axis whose Position is 0 is held at 0.
  const auto time = static_cast<float>(Time::Now());
  Object().SetPosition({Position.X * std::sin(time * Speed.X),
                        Position.Y * std::sin(time * Speed.Y),
                        Position.Z * std::sin(time * Speed.Z)});
}

REGISTER_TYPE(LockRotation)
void LockRotation::OnCreated() { rotation = Object().WorldRotation(); }
// Written anew in each frame, so a turn given to the object itself is undone as well as one from
// its parents.
void LockRotation::AfterUpdate() { Object().SetWorldRotation(rotation); }

REGISTER_TYPE(LocalRotationConstant)
void LocalRotationConstant::Update() {
  // The step's angles are added axis by axis to the object's own, which is not the turn about its
  // own axes that Rotate makes.
  const Quaternion turn = Quaternion::FromAngles(axis * speed * Time::Delta());
  Object().SetAngles(Object().Angles() + turn.Angles());
}

REGISTER_TYPE(SplineRotator)
void SplineRotator::OnEnabled() { splineController = Object().FindInChildren<SplineFollower>(); }
void SplineRotator::AfterUpdate() {
  // The follower is looked up on enabling, so one added later isn't found until this is enabled
  // again.
  if (!Target || !splineController) return;
  // The angle is set from the way and not added to: with InQuad, half the way and Speed 80 it is
  // 0.25 * 80 = 20 degrees.
  const float way = Eased(Ease, splineController->Position());
  Target->SetWorldRotation(Quaternion::About(Rotation, way * Speed));
}

REGISTER_TYPE(GunnerLaserEffect)
void GunnerLaserEffect::Set(Vector3 startPosition, Vector3 endPosition) {
  startObject->SetWorldPosition(startPosition);
  endObject->SetWorldPosition(endPosition);
  // Replaces all points, those from the template too.
  lineRenderer->Points = {startPosition, endPosition};
}
void GunnerLaserEffect::Clear() {
  // Takes away particles alone: the line and both end objects stay where Set put them.
  for (const Ref<ParticleSystem>& system : endParticleSystems) system->Clear();
}

REGISTER_TYPE(TextureScroller)
void TextureScroller::OnCreated() { renderer = Object().Find<Renderer>(); }
void TextureScroller::Update() {
  if (!renderer || !Active) return;
  for (const int32_t index : MaterialIndices) {
    Material& material = renderer->OwnMaterial(static_cast<size_t>(index));
    // Adds to the offset there is, so an index listed twice runs twice as fast.
    material.SetOffset("_MainTex", material.Offset("_MainTex") + Speed * Time::Delta());
  }
}

// --- Objects that go

REGISTER_TYPE(Destroy)
void Destroy::OnCreated() {
  // Looks at Duration at creation, so code that adds this to an active object is too late to set
  // it. Keep the object inactive until then.
  if (Duration == 0) Object().Destroy();
}
void Destroy::Update() {
  time += Time::Delta();
  if (Duration <= time) Object().Destroy();
}

REGISTER_TYPE(PreviewObject)
void PreviewObject::OnCreated() { Object().Destroy(); }

REGISTER_TYPE(PlatformDependant)
void PlatformDependant::OnCreated() {
  // An empty list holds no platform, so the object goes everywhere.
  if (std::find(SupportedPlatforms.begin(), SupportedPlatforms.end(), Device::Platform()) ==
      SupportedPlatforms.end())
    Object().Destroy();
}

// --- Calls

REGISTER_TYPE(AnimationEventTrigger)
void AnimationEventTrigger::Describe(Type<AnimationEventTrigger>& type) {
  type.Operation("TriggerEvent", &AnimationEventTrigger::TriggerEvent);
}

REGISTER_TYPE(AnimationOnKill)
void AnimationOnKill::Kill() { Object().Destroy(); }
void AnimationOnKill::Describe(Type<AnimationOnKill>& type) {
  // Stored templates call the operation by this text, so a new name here needs a change in them
  // too.
  type.Operation("Kill", &AnimationOnKill::Kill);
}

REGISTER_TYPE(UpdateDispatcher)

// --- The device

REGISTER_TYPE(DeviceScreenKeepAlive)
void DeviceScreenKeepAlive::OnCreated() {
  // Tests the count before adding, and OnDestroyed the count after taking away. If a second one
  // comes before the first goes, the count runs 1, 2, 1 and nothing is switched between.
  if (living++ == 0) Window::KeepAwake(true);
}
void DeviceScreenKeepAlive::OnDestroyed() {
  if (--living == 0) Window::KeepAwake(false);
}

REGISTER_TYPE(FPSCounter)
void FPSCounter::OnCreated() { Object().OutliveScenes(); }
void FPSCounter::Update() {
  const float seconds = Time::Delta();
  // Without time passed there is no rate, and the division below would spoil the mean for good.
  if (seconds <= 0) return;
  fps = (fps * 59 + 1 / seconds) / 60;
  Label->SetText(FormatNumber(std::lround(fps)));
}

}  // namespace client
