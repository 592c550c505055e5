// What a hit, a newcomer or a match next to it sets off, and what then hits everything around.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class BaseBombBubbleBehaviour : public BaseBubbleBehaviour {
 public:
  bool IsActingAsAnchor(Frame& f, EntityHandle entity) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;  // the fuse has burnt down

  virtual int ExplosionRadius(const Frame& f, const Bubble& bubble) const;  // rings
  // Acts on the cells in range and ends the bomb. With a `boardIndex` of -1 it neither scores nor
  // ends.
  virtual void ActOnBubblesInRadius(Frame& f, Bubble& bubble, int boardIndex,
                                    const std::vector<ChainLink>& targets) const;

  void Trigger(Frame& f, Bubble& bubble) const;  // lights the fuse, once
  void Explode(Frame& f, Bubble& bubble, int boardIndex) const;
  static void ClearTrigger(Frame& f, Bubble& bubble);
};

class Bomb : public BaseBombBubbleBehaviour {
 public:
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
};

// Reaches further with every move that it survives.
class ImprovingBomb : public Bomb {
 public:
  void OnCreated(Frame& f, Bubble& bubble) const override;
  void OnMoveEnd(Frame& f, Bubble& bubble, int index) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
  int ExplosionRadius(const Frame& f, const Bubble& bubble) const override;
};

}  // namespace simulation::behaviours
