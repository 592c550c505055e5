/*
 * Turns a recording into bytes and back, and runs its match again. SaveRecording and LoadRecording
 * share one layout, File; loading checks what it has read before it builds the tick log from it.
 * Play drives a StepwiseReplay, whose constructor makes the match and its first frame and whose
 * Run then has to get the ticks in their order. What doesn't fit is thrown as base::Error.
 */
#include "lockstep/session/recording.h"

#include "base/error.h"
#include "lockstep/game.h"
#include "lockstep/session/snapshot.h"
#include "lockstep/session/synctest.h"

namespace lockstep {
namespace {

constexpr uint64_t Format = 0x31676E6964636572;
constexpr size_t MaxSize = size_t{1} << 30;

// The same order for both ways.
struct File {
  uint64_t Format = lockstep::Format;
  uint64_t Description = 0;
  int32_t UpdateFPS = 0, PlayerCount = 0;
  bool IsNetworked = false;
  std::vector<std::byte> Config, FrameData;
  int32_t FirstTick = 0, TickCount = 0;
  std::vector<std::byte> Ticks;
};
// Format has to stay first, since LoadRecording reads it alone before the rest.
FIELDS(File, Format, Description, UpdateFPS, PlayerCount, IsNetworked, Config, FrameData, FirstTick,
       TickCount, Ticks)

}  // namespace

std::vector<std::byte> SaveRecording(const Game& game, const Recording& recording) {
  const TickLog& ticks = recording.Ticks;
  // Of the settings only these two are kept; the sync test and OnVerified must be set anew after
  // loading. Ticks 1 to 300 give a TickCount of 300.
  File file{.Description = DescriptionOf(game),
            .UpdateFPS = recording.Settings.UpdateFPS,
            .PlayerCount = recording.Settings.PlayerCount,
            .IsNetworked = recording.IsNetworked,
            .Config = recording.Config,
            .FrameData = recording.FrameData,
            .FirstTick = ticks.FirstTick(),
            .TickCount = ticks.LastTick() - ticks.FirstTick() + 1,
            .Ticks = {ticks.Bytes().begin(), ticks.Bytes().end()}};
  BitBuffer stream = BitBuffer::Writer(MaxSize);
  stream.Serialize(file);
  return {stream.Bytes().begin(), stream.Bytes().end()};
}

Recording LoadRecording(const Game& game, std::span<const std::byte> bytes) {
  File file;
  BitBuffer stream = BitBuffer::Reader(bytes);
  stream.Serialize(file.Format);
  if (file.Format != Format) throw base::Error("this is no recording of a match");
  // From the front again, as File begins with Format too.
  stream = BitBuffer::Reader(bytes);
  stream.Serialize(file);
  if (file.Description != DescriptionOf(game))
    throw base::Error("the recording comes from another version of the game");
  // FirstTick is at least 1 when the subtraction is reached, so that can't overflow, and the sum
  // of both stays within int32_t: from tick 1 on, at most 2,147,483,646 ticks.
  if (file.PlayerCount < 1 || file.PlayerCount > MaxPlayers || file.FirstTick < 1 ||
      file.TickCount < 0 || file.TickCount > INT32_MAX - file.FirstTick)
    throw base::Error("the recording is damaged");
  Recording recording{
      .IsNetworked = file.IsNetworked,
      .Config = std::move(file.Config),
      .FrameData = std::move(file.FrameData),
      .Ticks = TickLog(file.PlayerCount, file.FirstTick, file.TickCount, std::move(file.Ticks))};
  recording.Settings.UpdateFPS = file.UpdateFPS;
  recording.Settings.PlayerCount = file.PlayerCount;
  return recording;
}

StepwiseReplay::StepwiseReplay(const Game& game, std::shared_ptr<const AssetDirectory> assets,
                               const Recording& recording) {
  replay.Context = CreateMatch({.Game = &game,
                                .Config = game.ReadConfig(recording.Config),
                                .Assets = std::move(assets),
                                .Settings = recording.Settings});
  // Set before the first frame is made, which already gets this context.
  replay.Context->IsNetworked = recording.IsNetworked;
  replay.Frame = recording.FrameData.empty() ? CreateFirstFrame(*replay.Context)
                                             : LoadSnapshot(*replay.Context, recording.FrameData);
  replay.Frame->SetVerified(true);
}

// Vets the tick in place before it is run, so the caller afterwards holds what really counted;
// Play hands just that to the sync test.
void StepwiseReplay::Run(TickInput& tick) {
  for (int seat = 0; seat < replay.Context->PlayerCount; ++seat)
    Vet(*replay.Context, seat, tick.Players[static_cast<size_t>(seat)], toldRefusals);
  RunTick(*replay.Frame, tick);
}

Replay Play(const Game& game, std::shared_ptr<const AssetDirectory> assets,
            const Recording& recording) {
  const LockstepSettings& settings = recording.Settings;
  StepwiseReplay steps(game, std::move(assets), recording);
  FrameCore& f = *steps.replay.Frame;
  std::unique_ptr<SyncTest> syncTest;
  if (settings.SyncTestDepth > 0) syncTest = std::make_unique<SyncTest>(f, settings.SyncTestDepth);

  TickLog::Reader reader(recording.Ticks);
  for (TickInput tick; reader.Next(tick);) {
    steps.Run(tick);
    // Checked before OnVerified, so the callback isn't given a frame that came out different.
    const std::string differences = syncTest ? syncTest->Check(f, tick) : std::string();
    if (!differences.empty())
      throw base::Error("tick " + std::to_string(tick.Tick) +
                        ", run again, comes out different:\n" + differences);
    if (settings.OnVerified) settings.OnVerified(f);
  }
  return std::move(steps.replay);
}

}  // namespace lockstep
