// Hands the match's events to the client, at the end of each update: in the order of their ticks,
// then of their raise, then of subscription. The event object is good during the call only.
//
//   SimulationEvents::Default().Subscribe<EventScore>(Listener{this}, [this](const EventScore& e) {
//     Show(e.Game->PredictedFrame(), e.Score);
//   });
#pragma once

#include "lockstep/session/subscriptions.h"
#include "lockstep/systems/event.h"

namespace lockstep {

class SimulationEvents : public Subscriptions<FrameEvent> {
 public:
  static SimulationEvents& Default();  // those of the client, on its main thread
};

}  // namespace lockstep
