// A whole match in few bytes: its set-up, and everything that the players contributed. Run again, it
// gives the same frames, tick by tick.
#pragma once

#include <cstddef>
#include <memory>
#include <span>
#include <vector>

#include "lockstep/session/tick.h"

namespace lockstep {

struct Recording {
  LockstepSettings Settings = {};
  bool IsNetworked = false;
  std::vector<std::byte> Config = {};     // the set-up record, in the game's byte form
  std::vector<std::byte> FrameData = {};  // the snapshot with which the match began, if it did
  TickLog Ticks{1};
};

std::vector<std::byte> SaveRecording(const Game& game, const Recording& recording);
// Throws, and says why, when the bytes are no recording of this version of the game.
Recording LoadRecording(const Game& game, std::span<const std::byte> bytes);

// Runs it from its start, and gives the last frame with its match. Its settings may ask for
// OnVerified and the sync test. Throws what a tick throws.
struct Replay {
  std::unique_ptr<MatchContext> Context;
  std::unique_ptr<FrameCore> Frame;
};
Replay Play(const Game& game, std::shared_ptr<const AssetDirectory> assets,
            const Recording& recording);

// The same tick by tick, for a match that is still going on. The recording's own ticks don't count.
class StepwiseReplay {
 public:
  StepwiseReplay(const Game& game, std::shared_ptr<const AssetDirectory> assets,
                 const Recording& recording);
  void Run(TickInput& tick);  // takes out of it what the match refuses

  const lockstep::Replay& Replay() const { return replay; }

 private:
  friend lockstep::Replay Play(const Game&, std::shared_ptr<const AssetDirectory>,
                               const Recording&);
  lockstep::Replay replay;
  ToldRefusals toldRefusals;
};

}  // namespace lockstep
