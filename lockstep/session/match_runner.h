// Starts matches, keeps them running and ends them.
//
//   MatchRunner::StartGame(userId, {.Game = &game, .Config = config, .Assets = assets});
//   MatchRunner::UpdateAll(frameTime);                // the client's main loop, once a picture
//   if (MatchRunner* runner = MatchRunner::Default()) ...
//   MatchRunner::ShutdownAll(true);
//
// These belong to the client's main thread. A program that plays matches of its own, many at once,
// makes a MatchRunner for each and updates it itself.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "lockstep/session/lockstep_session.h"

namespace lockstep {

class MatchRunner {
 public:
  // Throws when the match can't be set up from these.
  static MatchRunner& StartGame(std::string clientId, MatchParameters parameters);
  // The one that was started last and hasn't ended; none when no match runs.
  static MatchRunner* Default();
  static void UpdateAll(RealTime elapsed);
  // At once, or with the next UpdateAll. Can be called twice, and from inside a callback.
  static void ShutdownAll(bool immediate);

  MatchRunner(std::string clientId, MatchParameters parameters);
  ~MatchRunner();
  MatchRunner(const MatchRunner&) = delete;
  MatchRunner& operator=(const MatchRunner&) = delete;

  MatchSimulation* Simulation() const { return session.Simulation(); }  // none before the start
  LockstepSession* Session() { return &session; }
  bool IsRunning() const { return Simulation() && !hasEnded; }
  bool HasEnded() const { return hasEnded; }
  // Why the match ended; empty while it runs, and after a shutdown.
  const std::string& Error() const { return session.Error(); }

  void Update(RealTime elapsed);
  void Step();  // one tick, whatever the clock says
  void Shutdown();

  // Whoever sets this updates the session from now on, and may slow, speed up or stop time.
  bool IsUpdatedFromOutside = false;
  // Where the time comes from instead of Update's argument, when it is set.
  std::function<RealTime()> DeltaTimeSource;

 private:
  void end();
  void endOnError();

  const std::string clientId;  // for the log
  SimulationCallbacks& callbacks;
  const std::shared_ptr<RelayLink> link;  // to leave, when the match is over
  LockstepSession session;
  bool hasEnded = false;
  bool endsSoon = false;
};

}  // namespace lockstep
