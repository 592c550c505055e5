// A booster's character that flies itself: along an arc from where it was thrown to where it lands,
// while its animator plays the flight.
#pragma once

#include <array>

#include "client/match/booster.h"
#include "client/match/synced/animator_synced_animation.h"
#include "engine/effects/spline.h"
#include "engine/math/curve.h"

namespace client {

class BoosterBallisticSyncedAnimation : public AnimatorSyncedAnimation {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  void Set(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
           const std::string& animationName, const simulation::Timer& timer) override;
  virtual void AdjustSpline(Vector3 start, Vector3 end);

  void InitSpline(const simulation::Frame& f, lockstep::EntityHandle contextEntity,
                  const Booster& boosterComp);
  void Set(float t);
  Vector3 GetPosition(float t) const;

 protected:
  Ref<engine::Spline> Spline;

 private:
  Curve curve;                      // how far it is, by progress
  Curve scaleCurve;                 // this and the turns by how far it is
  std::array<Curve, 3> rotations;   // degrees about each axis
  Ref<SceneObject> target;          // what flies
  Ref<SceneObject> rotationTarget;  // what turns; `target` where there is none
  Ref<Booster> boosterObject;

  friend FIELDS_OF(BoosterBallisticSyncedAnimation, AnimatorSyncedAnimation, Spline, curve,
                   scaleCurve, rotations, target, rotationTarget, boosterObject)
};

}  // namespace client
