// Effects that take on the colour of the bubble for which they are shown. Whoever makes one calls
// Init; the particles end it.
#pragma once

#include "client/core/behaviours/previewable_tween.h"
#include "client/match/views/bubble_prefab.h"
#include "engine/tween/ease.h"

namespace client {

class BubbleEffect : public PreviewableTween {
 public:
  virtual void Init(BubbleType type, uint8_t subType) = 0;
  // In which the viewer sees that bubble.
  void ApplyColorToAllParticleSystems(BubbleType type, uint8_t subType);

 private:
  friend FIELDS_OF(BubbleEffect, PreviewableTween)
};

class BubbleColoredEffect : public BubbleEffect {
 public:
  Tween GetPreviewTween(int) override { return {}; }
  void Init(BubbleType type, uint8_t subType) override {
    ApplyColorToAllParticleSystems(type, subType);
  }

 private:
  friend FIELDS_OF(BubbleColoredEffect, BubbleEffect)
};

// The matched bubble itself spins away.
class MatchEffect : public BubbleEffect {
 public:
  Ref<client::BubblePrefab> BubblePrefab;
  float Revolutions = 1;
  float RotationDuration = 0.3f;  // seconds
  float ScaleDuration = 0.2f;
  Ease ScaleEase = Ease::InBack;
  float ScaleDelay = 0;
  Ease RotationEase = Ease::OutQuad;

  Tween GetPreviewTween(int index) override;
  void Init(BubbleType type, uint8_t subType) override;

 private:
  friend FIELDS_OF(MatchEffect, BubbleEffect, BubblePrefab, Revolutions, RotationDuration,
                   ScaleDuration, ScaleEase, ScaleDelay, RotationEase)
};

}  // namespace client
