// One of the bubbles that Riziv scatters: it falls from above the way of the throw into its cell.
#pragma once

#include "client/match/synced/arc_synced_animation_view.h"
#include "simulation/schema/enums.h"

namespace client {

class SmashProjectileAnimation : public ArcSyncedAnimationView {
 public:
  void SetUp(const simulation::Frame& f, lockstep::EntityHandle contextEntity) override;
  lockstep::FixedVector2 GetTarget(const simulation::Frame& f,
                                   lockstep::EntityHandle contextEntity) const override;
  Vector3 GetOrigin(const simulation::Frame& f,
                    lockstep::EntityHandle contextEntity) const override;
  bool OverrideSplinePosition() const override { return true; }

 private:
  Ref<SceneObject> projectileContainer;
  BubbleType projectileBubbleType = BubbleType::SmashBanana;  // as the catalogue shows it

  friend FIELDS_OF(SmashProjectileAnimation, ArcSyncedAnimationView, projectileContainer,
                   projectileBubbleType)
};

}  // namespace client
