// Gunner: while it fires, every cell that the player's aim passes becomes a joker, until the shots
// or the time run out.
#pragma once

#include "simulation/behaviours/sturdy.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation::behaviours {

class GunnerBooster : public BaseBaliisticBubbleBehaviour {
 public:
  bool HideControllerOnLaunch() const override { return false; }
  void OnSelected(Frame& f) const override;
  void OnDeselected(Frame& f) const override;
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  bool IsValidTarget(const Frame& f, int boardIndex) const override;
};

// Pops with all jokers that it hangs together with, as soon as a bubble lands beside it.
class GunnerJoker : public BaseBubbleBehaviour {
 public:
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnMatched(Frame& f, Bubble& bubble, Bubble& other, int score, int scoreSource,
                 int depth) const override;
  void OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                 TimedComponentType type) const override;
};

}  // namespace simulation::behaviours

namespace simulation {

class GunnerProjectileFiringStep : public BaseRunnableStep {
 public:
  BubbleType InjectedType = BubbleType::Normal;
  FixedPoint TimeFreezeDuration;  // seconds in which the turn's clock stands still
  FixedPoint ProjectileSpinAnimationRevolutions;
  FixedPoint ProjectileSpinAnimationDuration;
  std::vector<BubbleType> ReplaceableBubbles;

  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame& f, EntityHandle contextEntity) const override;

  bool IsValidTarget(const Frame& f, int boardIndex) const;  // while it fires, every cell is one

 private:
  bool ReplacedTargetIndex(Frame& f, uint16_t targetIndex) const;
  void CreateBubble(Frame& f, uint16_t targetBoardIndex,
                    const GunnerUltimateConfig& ultimateConfig) const;
  void ChangedBubble(Frame& f, uint16_t targetIndex,
                     const GunnerUltimateConfig& ultimateConfig) const;
};
FIELDS_OF(GunnerProjectileFiringStep, BaseRunnableStep, InjectedType, TimeFreezeDuration,
          ProjectileSpinAnimationRevolutions, ProjectileSpinAnimationDuration, ReplaceableBubbles)

}  // namespace simulation
