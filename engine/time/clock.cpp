/*
 * Keeps the time of the frames, once as it passes and once scaled, and the wall clock. Advance
 * moves both clocks by one frame, so every reader within a frame sees the same values. All of this
 * starts again at the engine's shutdown, except a wall clock that was set.
 */
#include "engine/time/clock.h"

#include <chrono>
#include <optional>

#include "base/error.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

struct State {
  double Now[2] = {};  // by Clock
  float Delta[2] = {};
  float Scale = 1;
  int64_t Frame = 0;
};
State state;
// The wall clock's distance from the frames' one, if it was set. Not reset with the engine: it is
// set for a run.
std::optional<int64_t> utcAtStart;

const FrameHook shutdown(Phase::Shutdown, [] { state = {}; });

}  // namespace

double Time::Now(Clock clock) { return state.Now[static_cast<int>(clock)]; }
float Time::Delta(Clock clock) { return state.Delta[static_cast<int>(clock)]; }
float Time::Scale() { return state.Scale; }
int64_t Time::Frame() { return state.Frame; }

void Time::SetScale(float scale) {
  // Written as a negation so that NaN is refused too, as it fails every comparison.
  if (!(scale >= 0))
    throw base::Error::OutOfRange("scale", std::to_string(scale),
                                  "Time can stand still, but not go back");
  state.Scale = scale;
}

void Time::Advance(float seconds) {
  ++state.Frame;
  state.Delta[static_cast<int>(Clock::Real)] = seconds;
  state.Delta[static_cast<int>(Clock::Scaled)] = seconds * state.Scale;
  for (int clock : {0, 1}) state.Now[clock] += static_cast<double>(state.Delta[clock]);
}

int64_t Time::Utc() {
  if (utcAtStart) return *utcAtStart + static_cast<int64_t>(Now(Clock::Real) * 1000);
  return std::chrono::duration_cast<std::chrono::milliseconds>(
             std::chrono::system_clock::now().time_since_epoch())
      .count();
}

void Time::SetUtc(int64_t milliseconds) {
  // Takes off what has already passed, so that Utc gives exactly this time now. Set to 100000
  // after 5 seconds, it keeps 95000, and 2 seconds later Utc gives 102000.
  utcAtStart = milliseconds - static_cast<int64_t>(Now(Clock::Real) * 1000);
}

}  // namespace engine
