// A match without devices: how it begins, and how one tick of it runs. Whatever simulates ticks
// stands on these few functions: predictions, verified ticks, recordings, the sync test.
#pragma once

#include <memory>
#include <set>
#include <utility>

#include "base/log.h"
#include "lockstep/frame/frame_core.h"
#include "lockstep/session/match_parameters.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {

// Looks up assets, makes the systems and the game's own object. Throws when the set-up record names
// what isn't there.
std::unique_ptr<MatchContext> CreateMatch(const MatchParameters& parameters);

// The frame before the first tick, all systems initialised.
std::unique_ptr<FrameCore> CreateFirstFrame(MatchContext& context);

// Brings the frame to its next tick. Its events then stand in the context. An exception leaves the
// frame half-run: it is of no use any more.
void RunTick(FrameCore& f, const TickInput& input);

// By seat and kind, of what the log has told already: a player could fill it otherwise.
using ToldRefusals = std::set<std::pair<int, base::LogKind>>;

// Takes out of a player's input what this match doesn't accept, and tells the log. Devices get the same
// bytes and so refuse the same. RunTick is given only what has been here.
void Vet(const MatchContext& context, int seat, PlayerInput& input, ToldRefusals& told);

}  // namespace lockstep
