// The match's clock: it goes on once a frame, in real time. By then the player's aim of this frame is
// there, and what the match's events begin is in this frame's picture.
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "lockstep/session/match_runner.h"

namespace client {

static const engine::FrameHook clock(engine::Phase::Tasks, [] {
  lockstep::MatchRunner::UpdateAll(engine::Time::Delta(engine::Clock::Real));
});

}  // namespace client
