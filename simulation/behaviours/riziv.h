// Riziv: a punching bubble that bounces from bubble to bubble, and bananas that do the same
// elsewhere.
#pragma once

#include "simulation/behaviours/sturdy.h"
#include "simulation/rules/runnables.h"

namespace simulation::behaviours {

// Serves the booster and its bananas, telling them apart by bubble type where the limits differ.
// What changes during a flight, such as the hit counts, lives in DynamicBubble and the physics
// body, and the tuning in PunchingBubbleConfig.
class Riziv : public BaseBaliisticBubbleBehaviour {
 public:
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;  // starts to punch
  bool OnHit(Frame&, Bubble&, Bubble&, bool) const override { return false; }
  void Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
           FixedVector2 rotation3D, bool groupDeath) const override;
  void OnCollisionEnter2D(Frame& f, const CollisionContact2D& info, DynamicBubble* dynamicBubble,
                          Bubble& bubble) const override;
  void OnCollisionExit2D(Frame& f, const ContactExit2D& info,
                         DynamicBubble* dynamicBubble) const override;
  uint16_t FloorDeathTimer(Frame&) const override { return 1; }
  bool IsValidTarget(const Frame& f, int boardIndex) const override;  // empty cells

 private:
  // Returns false, with newDirection unchanged, when no bubble lies within the detection angle.
  static bool TryGetNextBubbleDirection(Frame& f, const Bubble& bubble, const PhysicalBody2D& body,
                                        const PunchingBubbleConfig& config,
                                        FixedVector2& newDirection);
  // Counts wall hits apart from bubble hits, with a pause between counted ones.
  void HandleWallHit(Frame& f, DynamicBubble& dynamicBubble, Bubble& bubble) const;
  void HandleBubbleHit(Frame& f, DynamicBubble& dynamicBubble, Bubble& bubble,
                       const PunchingBubbleConfig& config, const ContactExit2D& info) const;
  static void RandomRot3d(Frame& f, DynamicBubble& dynamicBubble,
                          const PunchingBubbleConfig& config);
};

}  // namespace simulation::behaviours

namespace simulation {

// Lets a bubble punch, at its banana's cell or where the player aimed, until it dies or the time is
// up.
class SmashPunchingStep : public BaseTimedStep {
 public:
  // An upper limit: the step ends sooner if its bubble dies.
  FixedPoint TimeoutDuration;  // seconds
  // Also selects the behaviour that sets the bubble going, so it should be a type that the
  // registry gives to Riziv.
  BubbleType InjectedType = BubbleType::Normal;
  // Types missing here are still aimed at, but only while no listed type is in reach.
  std::vector<BubbleWeightConfig> BubblesToPriorities;
  // The push at the start; BounceForce is what steers it at later contacts.
  FixedPoint Force;
  FixedPoint Rotation3DExtents;
  FixedPoint BounceForce;
  // Added at the end of every contact, with walls as well as bubbles.
  FixedPoint MassGainPerHit;
  FixedPoint MinMaxBubbleDetectionAngle;  // degrees

  FixedPoint GetDuration(Frame&, EntityHandle) const override { return TimeoutDuration; }
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(SmashPunchingStep, BaseTimedStep, TimeoutDuration, InjectedType, BubblesToPriorities,
          Force, Rotation3DExtents, BounceForce, MassGainPerHit, MinMaxBubbleDetectionAngle)

// Throws the bananas, each with a sequence of its own.
class SmashProjectileStep : public BaseOneShotRunnableStep {
 public:
  // Started once per banana, with the banana's new entity as its context.
  AssetRefRunnableDefinition SmashProjectileRunnable;
  // How many of the latest targets a new one is measured against. At 0 bananas may land side by
  // side, and only the first is kept from the aimed spot.
  int32_t CheckDistanceAgainstTargets = 0;
  // Goes into the search for cells; the choice among them is by shuffle and doesn't look at
  // weights.
  int32_t DefaultWeight = 0;
  int32_t MinTargetDistanceFromOthers = 0;  // world units
  // Must not be 0, since the delay is divided by it.
  FixedPoint SmashAnimationDuration;        // seconds
  FixedPoint ProjectileFireTiming;          // shares of it
  // Applies both ways, so a timing of 0.5 with 0.1 here gives 0.4 to 0.6.
  FixedPoint ProjectileFireTimingVariation;
  FixedPoint ProjectileHeightDrop;

  void Execute(Frame& f, EntityHandle contextEntity) const override;

 private:
  // May return fewer cells than wanted, or none on a full board.
  std::vector<uint16_t> GetBananasTargetIndices(Frame& f) const;
  bool IsTargetTooCloseToPreviousTargets(const Frame& f, int cell,
                                         const std::vector<uint16_t>& chosen) const;
};
FIELDS_OF(SmashProjectileStep, BaseOneShotRunnableStep, SmashProjectileRunnable,
          CheckDistanceAgainstTargets, DefaultWeight, MinTargetDistanceFromOthers,
          SmashAnimationDuration, ProjectileFireTiming, ProjectileFireTimingVariation,
          ProjectileHeightDrop)

class SmashProjectileWaitStep : public BaseTimedStep {
 public:
  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  // Nothing is removed: the banana's config has to outlast the wait, because the punching step
  // reads the target cell from it.
  void ClearState(Frame&, EntityHandle) const override {}
};
FIELDS_OF(SmashProjectileWaitStep, BaseTimedStep)

}  // namespace simulation
