/*
 * Runs the burst as one coroutine: trophies are made one by one around the component, sent to the
 * target at intervals, and destroyed once the last has arrived. The steps share the list of
 * trophies, and the first in it decides when a waiter is released. The waiter's task source is
 * made on demand, so whether there is one also tells whether somebody waits.
 */
#include "client/meta/trophy_road/trophy_reward_vfx.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/math/random.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(TrophyRewardVfx)

namespace {

Vector2 RandomDirection() {
  const float angle = Random::Range(0, 2 * Pi);
  return {std::cos(angle), std::sin(angle)};
}

}  // namespace

Task<> TrophyRewardVfx::PlayEffect() {
  if (isAnimating) co_return;
  isAnimating = true;
  hasLanded = false;
  co_await Explode();
  co_await Delay(delayBetweenExplodeAndTravel);
  co_await TravelToTarget();
  ClearTrophies();
  isAnimating = false;
  noteLanding();  // without any trophies somebody still waits
}

Task<> TrophyRewardVfx::WaitForFirstAnimationToComplete() {
  if (!isAnimating || hasLanded) return {};
  if (!firstAnimationCompletionSource) firstAnimationCompletionSource.emplace();
  return firstAnimationCompletionSource->Task();
}

// The source leaves the member before it is completed, so the second call, at the end of
// PlayEffect, finds none and completes nothing twice.
void TrophyRewardVfx::noteLanding() {
  hasLanded = true;
  if (const auto source = std::exchange(firstAnimationCompletionSource, std::nullopt))
    source->Complete();
}

Task<> TrophyRewardVfx::Explode() {
  ClearTrophies();
  auto& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().TrophyLeague.TrophiesAppear, {.Debounce = false});
  for (int i = 0; i < particlesAmount; ++i) {
    const Vector2 place = RandomDirection() * Random::Range(minRadius, maxRadius);
    UiObject& trophy = Instantiate(trophyPrefab, &Object());
    trophy.SetScale({});
    trophiesObjectList.push_back(trophy);
    trophy.SetActive(true);
    MoveAnchoredTo(trophy, place, explosionDuration).SetEase(explosionEase);
    ScaleTo(trophy, One * explosionScale, explosionDuration).SetEase(explosionEase);
    co_await Delay(delayBetweenCreation);
  }
}

Task<> TrophyRewardVfx::TravelToTarget() {
  // A copy, as the loop is suspended between the trophies and ClearTrophies may empty the member
  // meanwhile.
  const std::vector<Ref<UiObject>> trophies = trophiesObjectList;
  std::vector<AnyTask> travels;
  for (const Ref<UiObject>& trophy : trophies) {
    travels.push_back(TravelAndDestroyTrophy(trophy));
    co_await Delay(delayBetweenTravels);
  }
  co_await All(travels);
}

Task<> TrophyRewardVfx::TravelAndDestroyTrophy(Ref<UiObject> trophy) {
  if (!trophy) co_return;
  const bool isFirst = !trophiesObjectList.empty() && trophiesObjectList[0] == trophy;
  MoveToWorld(*trophy, target->WorldPosition(), travelDuration).SetEase(travelEase);
  co_await ScaleTo(*trophy, One * scaleAtTarget, travelDuration).SetEase(travelEase).Over();
  // Checked again, since the trophy may have been destroyed during its flight.
  if (!trophy) co_return;
  if (trophyParticleEffect)
    Instantiate(trophyParticleEffect, &Object()).SetWorldPosition(trophy->WorldPosition());
  if (isFirst) {
    // The sound belongs to a bar that waits to be filled; this has to be asked before noteLanding
    // takes the source away.
    if (firstAnimationCompletionSource) {
      auto& sounds = ServiceLocator::SfxService();
      sounds.Play(sounds.SfxData().TrophyLeague.ProgressBarFill, {.Debounce = false});
    }
    noteLanding();
  }
  // Only hidden here: it stays in the list until ClearTrophies destroys it.
  trophy->SetActive(false);
}

void TrophyRewardVfx::ClearTrophies() {
  for (const Ref<UiObject>& trophy : trophiesObjectList)
    if (trophy) trophy->Destroy();
  trophiesObjectList.clear();
}

}  // namespace client
