/*
 * Holds a running match: its context, the frames kept by the rollback, and what the local players
 * still have to send. Commands and records wait in queues for each seat until Poll joins them to
 * an input; the session sends that out and brings it back through Verify as part of a verified
 * tick. After the ticks of an update, Deliver tells the view and hands out the events. Snapshots
 * and recordings are taken from the verified side, so guesses don't get into them.
 */
#include "lockstep/session/match_simulation.h"

#include <algorithm>

#include "base/log.h"
#include "lockstep/game.h"
#include "lockstep/session/recording.h"
#include "lockstep/session/snapshot.h"
#include "lockstep/session/synctest.h"

namespace lockstep {

MatchSimulation::MatchSimulation(const MatchParameters& parametersIn,
                                 std::vector<int> localPlayersIn)
    : parameters(parametersIn),
      context(CreateMatch(parameters)),
      localPlayers(std::move(localPlayersIn)) {
  const LockstepSettings& settings = parameters.Settings;
  // Local inputs can be known for window plus delay ticks past the verified one: with 60 and 3, up
  // to tick 463 when 400 is verified.
  rollback = std::make_unique<Rollback>(parameters.FrameData.empty()
                                            ? CreateFirstFrame(*context)
                                            : LoadSnapshot(*context, parameters.FrameData),
                                        settings.RollbackWindow + settings.InputDelay);
  if (settings.SyncTestDepth > 0)
    syncTest = std::make_unique<SyncTest>(rollback->Verified(), settings.SyncTestDepth);
}

MatchSimulation::~MatchSimulation() = default;

// ---- sending

bool MatchSimulation::PlayerIsLocal(PlayerHandle player) const {
  return std::find(localPlayers.begin(), localPlayers.end(), player.Seat()) != localPlayers.end();
}

MatchSimulation::Outgoing& MatchSimulation::outgoingOf(int seat) {
  // Checked before the seat is used as an index below.
  if (!PlayerIsLocal(PlayerHandle::OfSeat(seat)))
    throw base::Error::OutOfRange("seat", std::to_string(seat),
                                  "no player of this device sits there");
  return outgoing[static_cast<size_t>(seat)];
}

void MatchSimulation::SendCommand(int seat, const SimulationCommand& command) {
  // Written to bytes at once, so the caller's command needn't live until the poll.
  outgoingOf(seat).Commands.push_back(context->Game->Commands().Write(command));
}

void MatchSimulation::SendPlayerData(int seat, const RuntimePlayerBase& record) {
  std::vector<std::byte> bytes = context->Game->WritePlayer(record);
  // Refused here, where the caller hears of it, and before it gets into the queue.
  if (bytes.size() > MaxRecordSize)
    throw base::Error(base::ErrorKind::Argument,
                      "a set-up record of " + std::to_string(bytes.size()) +
                          " bytes; it may have " + std::to_string(MaxRecordSize));
  outgoingOf(seat).Records.push_back(std::move(bytes));
}

PlayerInput MatchSimulation::Poll(int seat) {
  PlayerInput input;
  CallbackPollInput question{{{this}}};
  question.Player = seat;
  // The handlers write into this local input, so the pointer is good only while the callback is
  // raised.
  question.Answer = &input;
  parameters.Callbacks->Raise(question);

  const auto takeNext = [](std::deque<std::vector<std::byte>>& queue, std::vector<std::byte>& to) {
    if (queue.empty()) return;
    to = std::move(queue.front());
    queue.pop_front();
  };
  Outgoing& waiting = outgoing[static_cast<size_t>(seat)];
  // At most one command and one record go with an input. Three commands sent together leave with
  // three successive polls, in their order.
  takeNext(waiting.Commands, input.Command);
  takeNext(waiting.Records, input.Record);
  Vet(*context, seat, input, toldRefusals);
  return input;
}

// ---- running

void MatchSimulation::Verify(TickInput& tick) {
  // Inputs from a relay are vetted here whoever sent them. In a local match they come from Poll,
  // which has done so, or are the empty ones of the delay.
  if (context->IsNetworked)
    for (int seat = 0; seat < context->PlayerCount; ++seat)
      Vet(*context, seat, tick.Players[static_cast<size_t>(seat)], toldRefusals);
  rollback->Verify(tick);
  const FrameCore& f = rollback->Verified();
  if (syncTest) {
    // Before OnVerified, so a tick that comes out different isn't reported as verified. The
    // session catches the exception and ends the match with its text.
    const std::string differences = syncTest->Check(f, tick);
    if (!differences.empty())
      throw base::Error("run again, it comes out different:\n" + differences);
  }
  if (parameters.Settings.OnVerified) parameters.Settings.OnVerified(f);
}

void MatchSimulation::Deliver() {
  parameters.Callbacks->Raise(CallbackUpdateView{{{this}}});
  rollback->Events.Deliver(*parameters.Events, *this);
}

// ---- saving

std::vector<std::byte> MatchSimulation::SaveSnapshot() const {
  return lockstep::SaveSnapshot(rollback->Verified());
}

std::vector<std::byte> MatchSimulation::SaveRecording() const {
  // Holds the snapshot the match began with, if there was one, and the log of ticks since, not the
  // present frame: a replay runs the match again from its beginning.
  return lockstep::SaveRecording(*context->Game,
                                 {.Settings = parameters.Settings,
                                  .IsNetworked = context->IsNetworked,
                                  .Config = context->Game->WriteConfig(*context->Config),
                                  .FrameData = parameters.FrameData,
                                  .Ticks = rollback->Log()});
}

}  // namespace lockstep
