// A bow of dots from the launcher to the chosen cell, and a cursor there that tells whether the
// booster may land.
#pragma once

#include "client/match/aim/path_objects.h"
#include "client/match/aim/two_step_launcher_effects.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class TwoStepBallisticDottedLauncherEffect : public BaseTwoStepBallisticLauncherEffect {
 public:
  Ref<SceneObject> ValidCursor, InvalidCursor;  // either may be missing
  Ref<SceneObject> Cursors;                     // their parent, which moves
  Ref<VuzirizSequence> Animation;               // played when the answer changes
  Ref<SceneObject> SplineEnd, SplineStart;
  Ref<PathObjects> Path;
  float LerpSpeed = 20;
  float DisabledPathAlpha = 0.3f;  // while the player can't choose, or it is the opponent's turn
  float PathAlpha = 0.8f;
  Asset<Material> DotMaterial;

  void Init() override;
  void OnActivate() override;
  void OnDeactivate() override;
  void UpdateAim(const simulation::Frame& f) override;
  bool IsValidTarget(const simulation::Frame& f, int index) const override;
  // The first target since it was activated.
  virtual void BallisticTargetUpdated(const simulation::Frame& f);
  virtual Vector3 GetSplineStartPosition() const;

 protected:
  bool BallisticTargetInitialized = false;

 private:
  bool isCurrentTargetValid = false;

  friend FIELDS_OF(TwoStepBallisticDottedLauncherEffect, BaseTwoStepBallisticLauncherEffect,
                   ValidCursor, InvalidCursor, Cursors, Animation, SplineEnd, SplineStart, Path,
                   LerpSpeed, DisabledPathAlpha, PathAlpha, DotMaterial)
};

}  // namespace client
