// Short movements of a bubble on top of whatever else it does: a shake, a spin, a punch. They begin
// by showing what the bubble has become.
#pragma once

#include "client/match/views/bubble_prefab.h"
#include "engine/tween/ease.h"

namespace simulation {
struct Bubble;
}

namespace client {

struct BubbleOverlayAnimationConfig {
  float ShakeDuration = 0.3f;
  float ShakeStrength = 0.1f;
  int32_t ShakeVibrato = 30;
  float RotationRevolutions = 1;
  float RotationDuration = 0.3f;
  Ease RotationEase = Ease::OutCubic;
  float PunchScale = 0.3f;
  float PunchDuration = 0.3f;
  int32_t PunchVibrato = 8;
  float PunchElasticity = 1;
  Ease PunchEase = Ease::OutQuad;
};
FIELDS(BubbleOverlayAnimationConfig, ShakeDuration, ShakeStrength, ShakeVibrato,
       RotationRevolutions, RotationDuration, RotationEase, PunchScale, PunchDuration, PunchVibrato,
       PunchElasticity, PunchEase)

struct BubblePrefabOverlayAnimations {
  static constexpr const char* ConfigPath = "ClientConfigs/BubbleOverlayAnimationConfig";

  static void AnimateShake(BubblePrefab& shown, const simulation::Bubble& bubble,
                           lockstep::EntityHandle entity);
  // Overrides of 0 leave it to the settings.
  static void AnimateSpin(BubblePrefab& shown, const simulation::Bubble& bubble,
                          lockstep::EntityHandle entity, float revolutionsOverride,
                          float durationOverride);
  static void AnimatePunch(BubblePrefab& shown, const simulation::Bubble& bubble,
                           lockstep::EntityHandle entity);
};

}  // namespace client
