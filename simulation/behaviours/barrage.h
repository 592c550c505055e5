// The second half of the minigame: a projectile for every mark that was hit, and those that come in
// any case.
#pragma once

#include "simulation/rules/runnables.h"

namespace simulation {

class DadorovArarezezBarrageStep : public BaseTimedStep {
 public:
  FixedPoint MaxDurationPerProjectile;  // seconds
  FixedPoint MinDurationPerProjectile;
  FixedCurve PaceCurve;
  AssetRefRunnableDefinition ProjectileRunnable;

  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;

 private:
  static FrameListHandle<uint16_t> CollectHitTargets(Frame& f);  // the lowest row first
  static FrameListHandle<BubbleType> GetGuaranteedTypes(Frame& f);
  static BubbleType GetProjectileBubbleType(Frame& f, DadorovArarezezBarrageStepState& state);
  void FireProjectile(Frame& f, DadorovArarezezBarrageStepState& state, uint8_t number) const;
};
FIELDS_OF(DadorovArarezezBarrageStep, BaseTimedStep, MaxDurationPerProjectile,
          MinDurationPerProjectile, PaceCurve, ProjectileRunnable)

// One flight, and the bubble that it leaves.
class DadorovArarezezProjectileStep : public BaseConfiguredDurationTimedStep {
 public:
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;

 private:
  static void ChangeTargetBubble(Frame& f, const DadorovArarezezElementStepState& state);
  static void OnNewBubbleCreated(Frame& f, EntityHandle entity);
};
FIELDS_OF(DadorovArarezezProjectileStep, BaseConfiguredDurationTimedStep)

}  // namespace simulation
