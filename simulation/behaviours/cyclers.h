// Two that go through a list of bubbles, one entry a move: the one becomes what it shows, the other
// paints it around itself.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class CollectableCycler : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  void OnCollected(Frame& f, Bubble& bubble, Bubble& other) const override;
  // As the bubble that it shows.
  void Die(Frame& f, Bubble& bubble, bool performDeathActions, bool detached,
           FixedVector2 rotation3D, bool groupDeath) const override;
};

class Emitter : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;
};

}  // namespace simulation::behaviours
