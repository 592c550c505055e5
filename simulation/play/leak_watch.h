// Looks for what a match leaves behind in its frame: lists that nobody frees, entities that nobody
// needs. Each turn starts with as many as the first one did.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

class LeakWatch {
 public:
  // To be called after every tick. Throws when a turn starts with more than the first.
  void Look(const Frame& f);

 private:
  int firstLists = -1;
  int firstEntities = -1;
};

}  // namespace simulation
