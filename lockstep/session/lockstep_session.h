// Decides when which tick runs. Time is added up, and each tick that is due asks the local players
// for their input and moves the match on: on verified ticks as far as they have come, beyond them on
// guesses. Where a device would run further ahead than the rollback window, it waits.
#pragma once

#include <memory>
#include <string>

#include "lockstep/math/float_conversion.h"
#include "lockstep/session/input_exchange.h"
#include "lockstep/session/match_simulation.h"

namespace lockstep {

class LockstepSession {
 public:
  // Throws when the match can't be set up from these.
  explicit LockstepSession(MatchParameters parameters);

  // Simulates the ticks that are due, none or several, and then hands on their events. The first
  // call after all players are there starts the match. More than a quarter of a second at once was a
  // stop: it isn't caught up.
  void Update(RealTime elapsed);
  // The same for exactly one tick, whatever the clock says.
  void Step();

  MatchSimulation* Simulation() const { return simulation.get(); }  // none before the start
  // Why the match can't go on; empty otherwise.
  const std::string& Error() const { return error; }
  // Nothing runs and nothing is heard of it any more. Also from inside a callback.
  void Stop();

 private:
  void run(int ticks);
  void start();
  void follow();
  void verify();
  void poll(int32_t tick);

  MatchParameters parameters;
  std::unique_ptr<InputExchange> exchange;
  std::unique_ptr<MatchSimulation> simulation;
  std::string error;
  bool isRunning = false;  // an update is under way
  bool hasStopped = false;

  int64_t due = 0;      // nanoseconds times ticks a second: a tick is a thousand million of them
  int32_t current = 0;  // the tick that is shown: the last that was due
  int32_t polled = 0;   // the last tick for which the local players were asked
  std::vector<PlayerInput> inputs;  // of the tick that is asked for
  TickInput next;
};

}  // namespace lockstep
