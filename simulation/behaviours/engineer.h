// Engineer: fires a volley at cells that are worth it. Gaps beside useful bubbles get one more,
// plain bubbles become special.
#pragma once

#include "simulation/behaviours/behaviour.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation::behaviours {

class EngineerBooster : public BaseBubbleBehaviour {
 public:
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
};

}  // namespace simulation::behaviours

namespace simulation {

// Creates all projectiles at once, each with a sequence of its own, and waits for them.
class EngineerFiringStep : public BaseRunnableStep {
 public:
  FixedCurve
      ProjectileFiringTimingCurve;  // seconds of delay, by the projectile's place in the volley

  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame& f, EntityHandle contextEntity) const override;

  static int BoardIndexWeightFunction(Frame& f, int index, const EngineerUltimateConfig& config);

 private:
  using Options = std::vector<AreaBubbleWeightConfig>;
  struct Location {
    bool IsOccupied;
    FixedVector2 Centre;
  };
  static std::vector<Location> GetLocations(Frame& f, const EngineerUltimateConfig& config);
  static AreaBubbleWeightConfig GetBubbleWeightConfigToShoot(Frame& f,
                                                             const EngineerUltimateConfig& config,
                                                             Options& options);
  EntityHandle FireProjectile(Frame& f, const EngineerUltimateConfig& config, int projectileIndex,
                              int projectilesCount, const AreaBubbleWeightConfig& option,
                              FixedVector2 location) const;
};
FIELDS_OF(EngineerFiringStep, BaseRunnableStep, ProjectileFiringTimingCurve)

class EngineerProjectileWaitStep : public BaseConfiguredDurationTimedStep {
 public:
  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame&, EntityHandle) const override {}
};
FIELDS_OF(EngineerProjectileWaitStep, BaseConfiguredDurationTimedStep)

// The flight. What the projectile does comes at its end.
class EngineerProjectileLaunchStep : public BaseTimedStep {
 public:
  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame&, EntityHandle) const override {}

 private:
  static void ChangeTarget(Frame& f, const EngineerProjectileState& state);
  static void PaintInRadius(Frame& f, const EngineerProjectileState& state,
                            const EngineerUltimateConfig& config);
  static void OnNewBubbleCreated(Frame& f, EntityHandle entity);
};
FIELDS_OF(EngineerProjectileLaunchStep, BaseTimedStep)

}  // namespace simulation
