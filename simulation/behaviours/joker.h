// Two that react to their neighbours: the joker takes their colour, the spiked one their life.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

class Joker : public BaseBubbleBehaviour {
 public:
  void OnMatched(Frame& f, Bubble& bubble, Bubble& other, int score, int scoreSource,
                 int depth) const override;
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                 TimedComponentType type) const override;
};

class Spiked : public BaseBubbleBehaviour {
 public:
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  bool OnHit(Frame& f, Bubble& bubble, Bubble& other, bool groupHit) const override;
};

}  // namespace simulation::behaviours
