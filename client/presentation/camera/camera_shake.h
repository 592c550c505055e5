#pragma once

#include "client/core/behaviours/previewable_tween.h"

namespace client {

// On the game's camera, which it shakes. Shakes don't add up: a new one begins from rest.
class CameraShake : public PreviewableTween {
 public:
  float ShakeDuration = 0.5f;  // seconds
  float ShakeStrength = 0.5f;  // in units of the world
  int32_t ShakeVibrato = 10;
  bool ShakeFadeout = true;

  void Shake(float durationFactor, float strengthFactor) {
    BuildTweenInternal(durationFactor, strengthFactor);
  }
  Tween BuildTweenInternal(float durationFactor, float strengthFactor);
  Tween GetPreviewTween(int) override { return BuildTweenInternal(1, 1); }

 private:
  friend FIELDS_OF(CameraShake, PreviewableTween, ShakeDuration, ShakeStrength, ShakeVibrato,
                   ShakeFadeout)
};

// On an effect: as it begins, the game's camera shakes.
class CameraShakeTrigger : public Component {
 public:
  float DurationFactor = 1;
  float StrengthFactor = 1;

  void OnStarted() override;

 private:
  friend FIELDS_OF(CameraShakeTrigger, Component, DurationFactor, StrengthFactor)
};

}  // namespace client
