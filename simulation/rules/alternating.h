// Bubbles that change into another type at the end of each turn, and back at the end of the next.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

class AlternatingBubbleSystem : public SignalSystem, public ISignalOnTurnEnded {
  void OnTurnEnded(Frame& f) override;
};

}  // namespace simulation
