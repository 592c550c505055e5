/*
 * Keeps the client's matches in one list and updates or ends them together; a single runner wraps
 * a session and ends it on a shutdown or an error. Ending marks the runner, stops the session,
 * tells the listeners and then leaves the room if that was asked for. The runner itself stays in
 * the list until the next UpdateAll, so a callback can end the match that is calling it.
 */
#include "lockstep/session/match_runner.h"

#include <algorithm>
#include <vector>

#include "base/log.h"

namespace lockstep {
namespace {

// Ended ones stay until no call into them can be under way.
std::vector<std::unique_ptr<MatchRunner>>& Runners() {
  static std::vector<std::unique_ptr<MatchRunner>> all;
  return all;
}
bool isUpdatingAll = false;

}  // namespace

SimulationEvents& SimulationEvents::Default() {
  static SimulationEvents all;
  return all;
}
SimulationCallbacks& SimulationCallbacks::Default() {
  static SimulationCallbacks all;
  return all;
}

// ---- all

MatchRunner& MatchRunner::StartGame(std::string clientId, MatchParameters parameters) {
  Runners().push_back(std::make_unique<MatchRunner>(std::move(clientId), std::move(parameters)));
  return *Runners().back();
}

MatchRunner* MatchRunner::Default() {
  // From the back, as new matches are added there.
  for (auto runner = Runners().rbegin(); runner != Runners().rend(); ++runner)
    if (!(*runner)->HasEnded()) return runner->get();
  return nullptr;
}

void MatchRunner::UpdateAll(RealTime elapsed) {
  // A call from inside a callback does nothing: clearing the list here could destroy the runner
  // whose update is still under way.
  if (isUpdatingAll) return;
  struct Updating {
    Updating() { isUpdatingAll = true; }
    ~Updating() { isUpdatingAll = false; }
  } const updating;
  // References from StartGame to a match that has ended become invalid here.
  std::erase_if(Runners(), [](const auto& runner) { return runner->HasEnded(); });
  for (size_t i = 0; i < Runners().size(); ++i) {  // a callback may start another
    // Starting another match may move the list's pointers but not the runners, so this reference
    // holds.
    MatchRunner& runner = *Runners()[i];
    // Comes before the update, which then does nothing, so the match gets no further tick.
    if (runner.endsSoon) runner.Shutdown();
    runner.Update(elapsed);
  }
}

void MatchRunner::ShutdownAll(bool immediate) {
  for (size_t i = 0; i < Runners().size(); ++i) {
    MatchRunner& runner = *Runners()[i];
    if (immediate)
      runner.Shutdown();
    else
      runner.endsSoon = true;
  }
}

// ---- one

MatchRunner::MatchRunner(std::string clientIdIn, MatchParameters parameters)
    : clientId(std::move(clientIdIn)),
      callbacks(*parameters.Callbacks),
      link(parameters.LeavesRoomOnQuit ? parameters.Link : nullptr),
      session(std::move(parameters)) {}

// Destroying a runner that hasn't ended still tells the listeners.
MatchRunner::~MatchRunner() { Shutdown(); }

void MatchRunner::Update(RealTime elapsed) {
  if (hasEnded) return;
  if (!IsUpdatedFromOutside) session.Update(DeltaTimeSource ? DeltaTimeSource() : elapsed);
  // Also finds an error from a session that was updated from outside.
  endOnError();
}

void MatchRunner::Step() {
  if (hasEnded) return;
  session.Step();
  endOnError();
}

void MatchRunner::endOnError() {
  if (hasEnded || session.Error().empty()) return;
  base::Log::Write(base::LogKind::Exception,
                   "the match of " + clientId + " has ended: " + session.Error());
  end();
}

void MatchRunner::Shutdown() {
  if (!hasEnded) end();
}

void MatchRunner::end() {
  hasEnded = true;  // first: a handler may shut down again
  // Before the callback, so that an update still under way runs no further ticks.
  session.Stop();
  // A match that neither started nor failed ends without a word.
  if (Simulation() || !Error().empty())
    callbacks.Raise(CallbackGameDestroyed{{{Simulation()}}, Error()});
  if (link) link->Leave();
}

}  // namespace lockstep
