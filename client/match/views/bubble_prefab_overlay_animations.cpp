/*
 * Plays a shake, a spin or a punch on a bubble's inner transform, with strengths and times from a
 * shared config. Each one goes through Prepare() first, which refreshes the look and ends what was
 * still moving. The object itself isn't moved, so a flight or a pose from the match can go on at
 * the same time.
 */
#include "client/match/views/bubble_prefab_overlay_animations.h"

#include "engine/data/resources.h"
#include "engine/tween/motions.h"
#include "simulation/schema/components.h"

namespace client {
namespace {

// Ready for a new movement: it shows what its entity is, and stands still.
Asset<BubbleOverlayAnimationConfig> Prepare(BubblePrefab& shown, const simulation::Bubble& bubble,
                                            lockstep::EntityHandle entity) {
  shown.Set(bubble.Type, bubble.SubType);
  shown.SetRef(entity);
  // An earlier movement jumps to its end. Without this, a shake begun in the middle of another
  // would take the displaced place for its rest.
  CompleteTweens(&shown.AnimationTransform());
  auto config =
      Resources::Load<BubbleOverlayAnimationConfig>(BubblePrefabOverlayAnimations::ConfigPath);
  // Without the asset, the defaults written in the struct apply, so callers needn't check for
  // null.
  return config ? config : MakeAsset<BubbleOverlayAnimationConfig>();
}

}  // namespace

void BubblePrefabOverlayAnimations::AnimateShake(BubblePrefab& shown,
                                                 const simulation::Bubble& bubble,
                                                 lockstep::EntityHandle entity) {
  const auto config = Prepare(shown, bubble, entity);
  ShakePosition(shown.AnimationTransform(), One * config->ShakeStrength, config->ShakeDuration,
                {.Vibrato = config->ShakeVibrato});
}

void BubblePrefabOverlayAnimations::AnimateSpin(BubblePrefab& shown,
                                                const simulation::Bubble& bubble,
                                                lockstep::EntityHandle entity,
                                                float revolutionsOverride, float durationOverride) {
  const auto config = Prepare(shown, bubble, entity);
  // Zero and negative overrides both fall back to the config. 2 revolutions make a turn of 720
  // degrees about Y.
  const float revolutions =
      revolutionsOverride > 0 ? revolutionsOverride : config->RotationRevolutions;
  TurnBy(shown.AnimationTransform(), {0, revolutions * 360, 0},
         durationOverride > 0 ? durationOverride : config->RotationDuration)
      .SetEase(config->RotationEase);
}

void BubblePrefabOverlayAnimations::AnimatePunch(BubblePrefab& shown,
                                                 const simulation::Bubble& bubble,
                                                 lockstep::EntityHandle entity) {
  // Must come before the punch is made: completing the old tweens afterwards would finish the new
  // one as well.
  const auto config = Prepare(shown, bubble, entity);
  PunchScale(shown.AnimationTransform(), One * config->PunchScale, config->PunchDuration,
             {.Vibrato = config->PunchVibrato, .Elasticity = config->PunchElasticity})
      .SetEase(config->PunchEase);
}

}  // namespace client
