// Obstacles with hit points: worn down by hits, by bubbles that land beside them and by matches
// next to them.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class BaseSturdyBubbleBehaviour : public BaseBubbleBehaviour {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
  BubbleBuilder::CreationResult CreateDetachedBubble(Frame& f, Bubble& bubble,
                                                     bool isWithoutScore) const override;

  virtual int GetHitPoints(const Frame& f) const = 0;

 private:
  bool HandleHitPoints(Frame& f, Bubble& bubble, bool groupHit) const;  // true when that killed it
  static bool CheckAndStoreSource(Frame& f, Bubble& bubble,
                                  int source);  // true when that match has counted already
};

class Stone : public BaseSturdyBubbleBehaviour {
  int GetHitPoints(const Frame& f) const override;
};

// Always holds what hangs on it.
class Anchor : public BaseSturdyBubbleBehaviour {
  int GetHitPoints(const Frame& f) const override;
  bool IsActingAsAnchor(Frame&, EntityHandle) const override { return true; }
};

// A booster that is aimed at a cell.
class BaseBaliisticBubbleBehaviour : public BaseBubbleBehaviour {
 public:
  virtual bool IsValidTarget(const Frame& f, int boardIndex) const = 0;
};

}  // namespace simulation::behaviours
