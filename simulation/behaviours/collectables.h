// Bubbles that pay the active player when they are destroyed on the board: by a match next to them,
// a bubble that lands beside them, or any hit. One that falls off pays nothing.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class Collectable : public BaseBubbleBehaviour {
 public:
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  void OnCollected(Frame& f, Bubble& bubble, Bubble& other) const override;
  void PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const override;

 protected:
  virtual void PayOut(Frame& f, Bubble& bubble) const = 0;
};

// One more bubble in the tray. It steps through the colours, one a move.
class ExtraMove : public Collectable {
 public:
  void PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;

 private:
  void PayOut(Frame& f, Bubble& bubble) const override;
};

class ExtraTime : public Collectable {
  void PayOut(Frame& f, Bubble& bubble) const override;
};

class Multiplier : public Collectable {
  void PayOut(Frame& f, Bubble& bubble) const override;
};

class ExtraHealth : public Collectable {
  void PayOut(Frame& f, Bubble& bubble) const override;
};

class BasicDamage : public Collectable {
  void PayOut(Frame& f, Bubble& bubble) const override;
};

class BoosterFill : public Collectable {
 public:
  void PerformDeathActions(Frame& f, Bubble& bubble, bool detached) const override;

 private:
  void PayOut(Frame& f, Bubble& bubble) const override;
};

}  // namespace simulation::behaviours
