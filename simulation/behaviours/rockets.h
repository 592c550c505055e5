// A launcher that waits on the board for anything to happen to it, and the rocket that it fires.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class RocketLauncher : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnInjected(Frame& f, Bubble& bubble) const override;
  void OnUpdate(Frame& f, Bubble& bubble) const override;
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
  bool IsActingAsAnchor(Frame& f, EntityHandle entity) const override;
  BubbleBuilder::CreationResult CreateDetachedBubble(Frame& f, Bubble& bubble,
                                                     bool isWithoutScore) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;  // fires, and is gone

  static void Trigger(Frame& f, Bubble& bubble);
  // Near a side wall those that point away from it.
  static const std::vector<int32_t>& GetValidAngles(const RocketLauncherConfig& config,
                                                    int xPosition, int boardWidth);
  static void CreateProjectile(Frame& f, bool mirror, const RocketLauncherConfig& config,
                               int boardIndex, FixedPoint rotation);
};

// Flies through bubbles and off side walls, until it has hit enough.
class RocketProjectile : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnUpdate(Frame& f, Bubble& bubble) const override;
  bool OnHit(Frame&, Bubble&, Bubble&, bool) const override { return false; }
  void Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
           FixedVector2 rotation3D, bool groupDeath) const override;
  void OnCollisionEnter2D(Frame& f, const CollisionContact2D& info, DynamicBubble* dynamicBubble,
                          Bubble& bubble) const override;
};

}  // namespace simulation::behaviours
