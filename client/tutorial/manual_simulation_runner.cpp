/*
 * Takes over the stepping of the match: onGameStarted tells the runner that it is updated from
 * outside, and from then on stepEachFrame passes each frame's time, multiplied by timeScale, to
 * the session unless paused. Slow motion works beside this, on the engine's clock.
 */
#include "client/tutorial/manual_simulation_runner.h"

#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"
#include "lockstep/session/match_runner.h"

namespace client {

REGISTER_TYPE(ManualSimulationRunner)

void ManualSimulationRunner::Init(const ManualSimulationRunnerConfig& newConfig) {
  SubscribeToMatch(*this, &ManualSimulationRunner::onGameStarted);
  config = newConfig;
  timeScale = config.DefaultTimescale;
  isPaused = false;
  // Each call starts another loop, so Init is for one call: two loops would step the match twice a
  // frame.
  stepEachFrame();
}

void ManualSimulationRunner::onGameStarted(const lockstep::CallbackGameStarted&) {
  lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  if (!runner) return;
  runner->IsUpdatedFromOutside = true;
  runner->DeltaTimeSource = [] { return lockstep::RealTime(Time::Delta()); };
}

// In the phase of tasks, where the match's own clock stands too: every Update has written its aim.
Task<> ManualSimulationRunner::stepEachFrame() {
  while (true) {
    co_await NextFrame();
    lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();  // it may end before this one
    // At timeScale 4, a frame of 0.02 seconds steps the match by 0.08.
    if (runner && runner->IsUpdatedFromOutside && runner->Session() && !isPaused)
      runner->Session()->Update(lockstep::RealTime(double{Time::Delta()} * timeScale));
  }
}

void ManualSimulationRunner::DoSlowDownAnimation(float duration) {
  // An older tween would go on writing the scale against the new one.
  slowMotion.Kill();
  Time::SetScale(config.SlowTimeTimescale);
  slowMotion = TimeScaleTo(config.DefaultTimescale, duration)
                   .SetClock(Clock::Scaled)
                   .SetEase(Ease::InOutCirc);
}

void ManualSimulationRunner::EndSlowMotion() {
  slowMotion.Kill();
  Time::SetScale(1);
}

}  // namespace client
