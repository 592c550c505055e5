// A match at one tick as bytes: the frame's memory as it is, and the players' set-up records, which
// are no frame state and which nobody sends again. A match goes on from it on the same version of
// the game only.
#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <vector>

#include "lockstep/frame/frame_core.h"

namespace lockstep {

class Game;

std::vector<std::byte> SaveSnapshot(const FrameCore& f);

// The frame that was saved, its records in the context. Throws, and says why, when the bytes are
// damaged or come from another version.
std::unique_ptr<FrameCore> LoadSnapshot(MatchContext& context, std::span<const std::byte> bytes);

// The tick behind which the match goes on. Throws like LoadSnapshot.
int32_t TickOfSnapshot(std::span<const std::byte> bytes);

// Changes with every change to the game's frame state. Devices in one match must have the same.
uint64_t DescriptionOf(const Game& game);

}  // namespace lockstep
