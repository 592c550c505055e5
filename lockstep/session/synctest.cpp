/*
 * Keeps a ring of the last frames with their inputs, runs the newest ticks again from the oldest
 * usable frame, and compares checksums with the live frame. Check must be told of every tick in
 * turn, since the rerun takes its inputs from the ring without looking at their numbers again.
 */
#include "lockstep/session/synctest.h"

#include "lockstep/frame/dump.h"
#include "lockstep/game.h"
#include "lockstep/session/tick.h"

namespace lockstep {

SyncTest::SyncTest(const FrameCore& first, int32_t depth)
    : kept(static_cast<size_t>(depth) + 1),
      again(first.Context().Game->CreateFrame(first.Context())) {
  for (Kept& one : kept) {
    one.Frame = first.Context().Game->CreateFrame(first.Context());
    // Marks the place as empty: Check searches from 0 upwards, so -1 never matches.
    one.Tick.Tick = -1;
  }
  Kept& start = kept[static_cast<size_t>(first.Number()) % kept.size()];
  start.Tick.Tick = first.Number();
  start.Frame->CopyFrom(first);
  again->SetVerified(true);
}

std::string SyncTest::Check(const FrameCore& f, const TickInput& tick) {
  const auto keptAt = [&](int32_t number) -> Kept& {
    return kept[static_cast<size_t>(number) % kept.size()];
  };
  // The place that this tick will take holds the oldest one, unless the match has just begun.
  int32_t from = tick.Tick - static_cast<int32_t>(kept.size()) + 1;
  while (from < 0 || keptAt(from).Tick.Tick != from) ++from;
  // Stored before the rerun, whose last step reads this very tick from the ring.
  Kept& now = keptAt(tick.Tick);
  now.Tick = tick;
  now.Frame->CopyFrom(f);

  // With depth 3 the ring has 4 places: tick 10 starts from frame 7 and runs 8, 9 and 10 again.
  again->CopyFrom(*keptAt(from).Frame);
  while (++from <= tick.Tick) RunTick(*again, keptAt(from).Tick);
  if (ChecksumOf(*again) == ChecksumOf(f)) return {};
  return DifferenceOf(f, *again);
}

}  // namespace lockstep
