// A barrel that is squashed as it winds up. It only moves while it is told to, frame by frame.
#pragma once

#include "client/hud/launcher/launcher_rig.h"
#include "engine/scene/scene_object.h"

namespace client {

class Cannon : public LauncherRig {
 public:
  Ref<SceneObject> VerticalPivot;  // moves back
  Ref<SceneObject> RotationPivot;
  Ref<SceneObject> ScalePivot;
  Vector3 WindUpOffset;  // both at full wind-up
  Vector3 WindUpScale;   // what the scale loses
  float WindUpAnimSpeed = 20;
  float ResetAnimSpeed = 5;

  void SetRotation(Quaternion rotation, bool /*immediate*/) override {
    RotationPivot->SetWorldRotation(rotation);
  }
  void ResetPositionAndRotation() override;  // one step towards it
  lockstep::FixedVector2 LaunchPosition() const override { return LauncherPosition(); }
  lockstep::FixedPoint LauncherRotation() const override {
    return DegreesOf(RotationPivot->WorldRotation());
  }
  void Hide() override { Object().SetActive(false); }
  void Show() override { Object().SetActive(true); }
  void SetPullbackProgress(float p) override;  // one step towards it
  bool IsInteracted() const override { return false; }

 private:
  void MoveTowards(Vector3 scale, Vector3 position, float t);

  friend FIELDS_OF(Cannon, LauncherRig, VerticalPivot, RotationPivot, ScalePivot, WindUpOffset,
                   WindUpScale, WindUpAnimSpeed, ResetAnimSpeed)
};

}  // namespace client
