/*
 * Keeps two frames of a match: one run on final inputs, the other run ahead on guesses where
 * inputs aren't known yet. Verify moves the first on and notes whether a guess was wrong;
 * PredictTo then starts again from the verified frame if it has to. A ring of slots holds the
 * inputs of the ticks ahead, and a checkpoint together with the log lets a failed tick be undone.
 */
#include "lockstep/session/rollback.h"

#include "base/log.h"
#include "lockstep/game.h"
#include "lockstep/session/tick.h"

namespace lockstep {
namespace {

constexpr int32_t TicksPerCheckpoint = 256;

std::unique_ptr<FrameCore> CopyOf(const FrameCore& f) {
  auto copy = f.Context().Game->CreateFrame(f.Context());
  copy->CopyFrom(f);
  return copy;
}

}  // namespace

Rollback::Rollback(std::unique_ptr<FrameCore> first, int32_t ticksAhead)
    : Events(ticksAhead),
      verified(std::move(first)),
      predicted(CopyOf(*verified)),
      checkpoint(CopyOf(*verified)),
      predictedTick(verified->Number()),
      ahead(static_cast<size_t>(ticksAhead) + 2),
      log(verified->Context().PlayerCount, verified->Number() + 1) {
  verified->SetVerified(true);
  lastVerified.Tick = verified->Number();
}

// Ticks share a slot when they differ by a multiple of the ring's size: with 10 slots, 23 takes
// over that of 13. Asking for 13 again would then wipe what is known of 23.
Rollback::Ahead& Rollback::at(int32_t tick) {
  Ahead& slot = ahead[static_cast<size_t>(tick) % ahead.size()];
  if (slot.Tick != tick) {
    slot.Tick = slot.Input.Tick = tick;
    slot.IsKnown = {};
  }
  return slot;
}

// Takes effect when the tick is next predicted; a prediction that has already run isn't taken back
// for it.
void Rollback::Know(int32_t tick, int seat, const PlayerInput& input) {
  Ahead& slot = at(tick);
  slot.Input.Players[static_cast<size_t>(seat)] = input;
  slot.IsKnown[static_cast<size_t>(seat)] = true;
}

void Rollback::Verify(const TickInput& tick) {
  log.Add(tick);  // before it runs: a recording of a match that failed ends with the failing tick
  // Only a tick that was predicted has a guess to compare. Once one was wrong, all later ones are
  // run again anyway.
  if (predictedTick >= tick.Tick && !wasWrong) {
    const TickInput& guessed = at(tick.Tick).Input;
    for (size_t i = 0; i < static_cast<size_t>(verified->PlayerCount()); ++i)
      wasWrong |= !tick.Players[i].IsSameForRules(guessed.Players[i]);
  }
  try {
    RunTick(*verified, tick);
  } catch (...) {
    restoreVerified();
    predictedTick = VerifiedTick();
    throw;
  }
  Events.Take(verified->Context().Events, tick.Tick, true);
  lastVerified = tick;
  // Nothing is predicted beyond this tick, so even a wrong guess needs no rollback: PredictTo
  // copies the verified frame next.
  if (predictedTick <= tick.Tick) {
    predictedTick = tick.Tick;
    wasWrong = false;
  }
  if (tick.Tick % TicksPerCheckpoint == 0) checkpoint->CopyFrom(*verified);
}

// A frame that stopped in the middle of a tick is of no use. The ticks since the last checkpoint give
// the one before it again, which costs less than a copy before each tick.
void Rollback::restoreVerified() {
  // If tick 700 failed, the checkpoint is that of 512 and ticks 513 to 699 run again. The last in
  // the log is the failed one and is left out.
  verified->CopyFrom(*checkpoint);
  TickLog::Reader reader(log);
  TickInput tick;
  try {
    while (reader.Next(tick) && tick.Tick < log.LastTick())
      if (tick.Tick > verified->Number()) RunTick(*verified, tick);
  } catch (const std::exception&) {  // not even what ran before does so again
    verified->CopyFrom(*checkpoint);
  }
}

const TickInput& Rollback::guess(int32_t tick) {
  Ahead& slot = at(tick);
  // A guess builds on the guess before it, so ticks have to be predicted in order from the
  // verified one.
  const TickInput& before = tick - 1 == VerifiedTick() ? lastVerified : at(tick - 1).Input;
  for (size_t i = 0; i < static_cast<size_t>(verified->PlayerCount()); ++i)
    if (!slot.IsKnown[i]) slot.Input.Players[i] = before.Players[i].Repeated();
  return slot.Input;
}

void Rollback::PredictTo(int32_t tick) {
  if (VerifiedTick() >= failedTick) failedTick = 0;
  // If 13 failed on guesses, prediction stops at 12 until 13 is verified.
  if (failedTick && tick >= failedTick) tick = failedTick - 1;
  if (wasWrong) {
    ++Rollbacks;
    wasWrong = false;
    predictedTick = VerifiedTick();
  }
  if (predictedTick == VerifiedTick() && tick > predictedTick) predicted->CopyFrom(*verified);
  while (predictedTick < tick) {
    try {
      RunTick(*predicted, guess(predictedTick + 1));
    } catch (const std::exception& error) {
      base::Log::Write(
          base::LogKind::Warning,
          "tick " + std::to_string(predictedTick + 1) +
              " failed on guessed inputs and waits for the real ones: " + error.what());
      failedTick = predictedTick + 1;
      // The predicted frame stopped within a tick, so it is copied anew. Each further failure
      // comes at an earlier tick, so the recursion ends.
      predictedTick = VerifiedTick();
      return PredictTo(tick);
    }
    ++predictedTick;
    Events.Take(predicted->Context().Events, predictedTick, false);
  }
}

}  // namespace lockstep
