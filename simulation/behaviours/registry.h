// The behaviour of each bubble type.
#pragma once

#include "simulation/behaviours/behaviour.h"

namespace simulation::behaviours {

struct BubbleBehaviorManager {
  // A type without one of its own has the plain behaviour.
  static const BaseBubbleBehaviour& Get(BubbleType type);
  static const BaseBubbleBehaviour& Get(BoosterType type);
};

}  // namespace simulation::behaviours
