// Rodiv: pushes itself through the bubbles that it destroys and bounces off the others, until it
// has had enough.
#pragma once

#include "simulation/behaviours/behaviour.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation::behaviours {

// It has no fields of its own; what changes during a flight is kept in components of the frame.
class Rodiv : public BaseBubbleBehaviour {
 public:
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  void OnUpdate(Frame& f, Bubble& bubble) const override;
  // Hits by other bubbles don't destroy it; its own collisions decide when it ends.
  bool OnHit(Frame&, Bubble&, Bubble&, bool) const override { return false; }
  void OnCollisionEnter2D(Frame& f, const CollisionContact2D& info, DynamicBubble* dynamicBubble,
                          Bubble& bubble) const override;
  // Undoes what OnLaunched added to the launcher entity, so the two must be changed together.
  void PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const override;

 private:
  // May end in Die, after which the velocity is not reflected.
  void OnCollision(Frame& f, const CollisionContact2D& info, DynamicBubble& dynamicBubble,
                   Bubble& bubble, const GizmoUltimateConfig& ultimateConfig) const;
  static void ReflectOnCollision(Frame& f, const CollisionContact2D& info);
};

}  // namespace simulation::behaviours
