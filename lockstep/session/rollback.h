// The two frames of a match on one device. The verified one runs each tick once, when all inputs are
// known. The predicted one runs ahead of it on guesses; when one of them was wrong it starts again
// from a copy of the verified frame, and when all were right nothing runs again.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "lockstep/frame/frame_core.h"
#include "lockstep/session/event_outbox.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {

class Rollback {
 public:
  // Goes on from `first`. `ticksAhead`: how far predictions and known inputs may reach.
  Rollback(std::unique_ptr<FrameCore> first, int32_t ticksAhead);

  FrameCore& Verified() const { return *verified; }
  // The verified frame itself when nothing is ahead of it.
  FrameCore& Predicted() const { return predictedTick > VerifiedTick() ? *predicted : *verified; }
  int32_t VerifiedTick() const { return verified->Number(); }

  // The input of a player of this device, known before the tick is verified.
  void Know(int32_t tick, int seat, const PlayerInput& input);
  // Runs the next tick with the inputs that count. What the tick throws comes out; the verified
  // frame then still stands before it.
  void Verify(const TickInput& tick);
  // Brings the predicted frame up to that tick.
  void PredictTo(int32_t tick);

  EventOutbox Events;
  const TickLog& Log() const { return log; }  // every verified tick since `first`
  int32_t Rollbacks = 0;                      // how often a guess was wrong

 private:
  struct Ahead {
    int32_t Tick = 0;
    TickInput Input;
    std::array<bool, MaxPlayers> IsKnown{};
  };
  Ahead& at(int32_t tick);
  const TickInput& guess(int32_t tick);
  void restoreVerified();

  std::unique_ptr<FrameCore> verified, predicted;
  std::unique_ptr<FrameCore> checkpoint;  // an older verified frame
  int32_t predictedTick = 0;
  bool wasWrong = false;
  int32_t failedTick = 0;  // a prediction that threw: it waits for the real inputs
  TickInput lastVerified;
  std::vector<Ahead> ahead;  // by tick, round and round
  TickLog log;
};

}  // namespace lockstep
