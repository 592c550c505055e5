// Dies when anything happens to it, and shoots at bubbles of some kinds all over the board, one
// after another.
#pragma once

#include "simulation/behaviours/behaviour.h"
#include "simulation/rules/steps.h"

namespace simulation::behaviours {

class Detonator : public BaseBubbleBehaviour {
 public:
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;

 private:
  void Trigger(Frame& f, Bubble& bubble) const;
};

}  // namespace simulation::behaviours

namespace simulation {

class DetonatorActivationStep : public BaseTimedStep {
 public:
  FixedPoint DelayBetweenProjectiles;  // seconds

  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;

 private:
  static FrameListHandle<int16_t> GetDetonateBubbleIndices(Frame& f);
  static void FireProjectile(Frame& f, int16_t sourceBoardIndex, int16_t targetBoardIndex);
};
FIELDS_OF(DetonatorActivationStep, BaseTimedStep, DelayBetweenProjectiles)

// Its flight; the hit comes at the end.
class DetonatorProjectileStep : public WaitStep {
 public:
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(DetonatorProjectileStep, WaitStep)

}  // namespace simulation
