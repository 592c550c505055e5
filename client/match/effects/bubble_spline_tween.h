// Carries a bubble along a spline.
#pragma once

#include <functional>
#include <optional>

#include "client/core/behaviours/previewable_tween.h"
#include "client/match/views/bubble_prefab.h"
#include "engine/effects/particle_system.h"
#include "engine/effects/spline_follower.h"
#include "engine/tween/ease.h"

namespace client {

// Holds the settings and parts of a flight but starts none itself: its Init only places the
// spline's ends, and derived classes build the tween.
class BubbleSplineTween : public PreviewableTween {
 public:
  float Duration = 0.4f;  // seconds
  // The place on the spline, by time.
  engine::Curve Curve = engine::Curve::Straight({{0, 0}, {1, 1}});
  // Inside the class this member hides the type of the same name, hence the engine:: in front of
  // the type. The same goes for Curve.
  engine::Ease Ease = engine::Ease::Linear;
  // Counted from Init by BubbleIntoLauncherSpline; BarrelEffect doesn't use it.
  float AnimationEventTime = 0;  // seconds
  engine::Event<> AnimationEvent;

  // The spline's ends.
  virtual void Init(std::optional<Vector3> origin, std::optional<Vector3> destination,
                    std::function<void()> onComplete);
  void SetBubbleType(BubbleType type, uint8_t subType);
  Bubbles::Bubble* Bubble() const { return bubblePrefab ? bubblePrefab->Bubble.Get() : nullptr; }
  client::Booster* Booster() const { return bubblePrefab ? bubblePrefab->Booster.Get() : nullptr; }

  // Has to run before Init, which uses SplineController without a check.
  void OnEnabled() override;

 protected:
  // May be empty, in which case SetBubbleType does nothing and the accessors above return null.
  Ref<BubblePrefab> bubblePrefab;
  Ref<SplineFollower> SplineController;

 private:
  friend FIELDS_OF(BubbleSplineTween, PreviewableTween, Duration, Curve, Ease, AnimationEventTime,
                   AnimationEvent)
};

// Carries its own model, scaled along ScaleCurve on the way and hidden at the end. It doesn't
// destroy itself.
class BarrelEffect : public BubbleSplineTween {
 public:
  Tween GetPreviewTween(int index) override;
  void Init(std::optional<Vector3> origin, std::optional<Vector3> destination,
            std::function<void()> onComplete) override;

 private:
  Ref<SceneObject> Model;
  engine::Curve ScaleCurve;
  Ref<engine::ParticleSystem> ParticleSystem;

  friend FIELDS_OF(BarrelEffect, BubbleSplineTween, Model, ScaleCurve, ParticleSystem)
};

}  // namespace client
