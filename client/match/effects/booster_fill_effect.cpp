/*
 * Flies a star to a target and reports its arrival on the event bus. Init places the object and
 * starts one linear tween from 0 to 1, which calls SetProgress at each step; its completion calls
 * arrive, which raises the charge event, swaps the star for the end effect and destroys the object
 * after a delay.
 */
#include "client/match/effects/booster_fill_effect.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "engine/math/random.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(BoosterFillEffect)

void BoosterFillEffect::Init(Vector3 position, SceneObject* newTarget, bool randomStartPosition,
                             int newPlayer) {
  target = newTarget;
  player = newPlayer;
  Object().SetWorldPosition(position);
  startPosition = position + (randomStartPosition ? RandomOffset(1) : Vector3{});
  if (EndEffect) EndEffect->SetActive(false);
  StartChaseAnimation();
}

void BoosterFillEffect::StartChaseAnimation() {
  // The star's offset moves to the parent, so the star stays where it is seen while the parent
  // becomes the thing that flies.
  const Vector3 place = Star->WorldPosition();
  Star->SetPosition({});
  Object().SetWorldPosition(place);
  const auto progress = std::make_shared<float>(0.0f);
  Animate<float>([progress] { return *progress; },
                 [this, progress](float p) { SetProgress(*progress = p); }, 1, AnimationDuration)
      .SetEase(Ease::Linear)
      .SetTarget(this)
      .OnComplete([this] { arrive(); });
}

// The target is read anew at each step, so a pod that moves is still hit. With a start X of 2, a
// target X of -4 and a curve value of 0.25, X is 2 - 6 * 0.25 = 0.5. Without a target the star
// just scales in place.
void BoosterFillEffect::SetProgress(float p) {
  if (target) {
    const Vector3 end = target->WorldPosition();
    Object().SetWorldPosition({startPosition.X + (end.X - startPosition.X) * MoveXCurve.At(p),
                               startPosition.Y + (end.Y - startPosition.Y) * MoveYCurve.At(p),
                               startPosition.Z});
  }
  Star->SetScale(One * ScaleCurve.At(p));
}

void BoosterFillEffect::arrive() {
  EventBus::GameEvents::BoosterChargeEffect.Raise(player);
  Star->SetActive(false);
  if (EndEffect) EndEffect->SetActive(true);
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Game.BoosterFill, {.Volume = 0.6f});
  Object().Destroy(DestroyDelay);
}

// The square root offsets the growth of area with radius: a random value of 0.25 gives half the
// radius, so a quarter of the points fall in the inner quarter of the area.
Vector3 BoosterFillEffect::RandomOffset(float radius) {
  // Evenly over the disc.
  const float angle = Random::Range(0, 2 * Pi), distance = radius * std::sqrt(Random::Value());
  return {distance * std::cos(angle), distance * std::sin(angle), 0};
}

}  // namespace client
