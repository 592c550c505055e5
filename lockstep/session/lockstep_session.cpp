/*
 * Turns elapsed time into ticks and takes the match through them. Each update lets the exchange
 * bring in what has come, catches up on verified ticks, then polls and sends the local inputs for
 * the ticks that are due, and at the end predicts up to the current tick and delivers the events.
 * The simulation is made by the first update that finds the match begun. A fault while starting or
 * verifying becomes the error text, after which updates do nothing.
 */
#include "lockstep/session/lockstep_session.h"

#include <algorithm>

#include "base/error.h"
#include "lockstep/frame/dump.h"
#include "lockstep/game.h"
#include "lockstep/session/relay_exchange.h"
#include "lockstep/session/snapshot.h"

namespace lockstep {
namespace {

constexpr int64_t TickDue = 1'000'000'000;

}  // namespace

LockstepSession::LockstepSession(MatchParameters parametersIn)
    : parameters(std::move(parametersIn)) {
  const LockstepSettings& settings = parameters.Settings;
  if (settings.InputDelay < 0 || settings.RollbackWindow < 1)
    throw base::Error(base::ErrorKind::Argument,
                      "a match needs a rollback window and no negative delay");
  // This has to be known before the exchange is made, as a relay exchange is told from which tick
  // the match goes on.
  if (!parameters.FrameData.empty()) current = TickOfSnapshot(parameters.FrameData);
  if (parameters.Link) {
    exchange = std::make_unique<RelayExchange>(parameters, current);
  } else {
    exchange = std::make_unique<LocalExchange>(parameters.Config, settings.PlayerCount,
                                               settings.InputDelay);
  }
}

void LockstepSession::Update(RealTime elapsed) {
  const int64_t time = std::min(elapsed, RealTime::Milliseconds(250)).Nanoseconds;
  // At 60 ticks a second, 0.1 s adds 6,000,000,000, which is six ticks. A haste of 64 would make
  // that 1088/1024 as much.
  due += time * parameters.Settings.UpdateFPS * (1024 + exchange->Haste()) / 1024;
  const int64_t ticks = due / TickDue;
  // The part of a tick that is left over counts towards the next update.
  due %= TickDue;
  run(static_cast<int>(ticks));
}

void LockstepSession::Step() { run(1); }

void LockstepSession::Stop() {
  hasStopped = true;
  if (simulation) simulation->DropEvents();
}

void LockstepSession::run(int ticks) {
  if (isRunning)
    throw base::Error(base::ErrorKind::InvalidOperation,
                      "a session is updated from inside its own update");
  struct Running {
    bool& Flag;
    explicit Running(bool& flag) : Flag(flag) { Flag = true; }
    ~Running() { Flag = false; }
  } const running(isRunning);

  if (hasStopped || !error.empty()) return;
  exchange->Update();
  error = exchange->Error();
  if (!error.empty()) return;
  // The update that starts the match runs no ticks, and the ones that were due in it are dropped.
  if (!simulation) return start();
  follow();
  for (; ticks > 0 && !hasStopped && error.empty(); --ticks) {
    // With a window of 60 and tick 400 verified, the match waits at 460. The ticks not run here
    // are gone from `due`, so waiting builds up no backlog.
    if (current - simulation->VerifiedTick() >= parameters.Settings.RollbackWindow) break;
    ++current;
    // Polling comes before verifying: in a local match without delay, the input sent here is the
    // very one that verify() takes next.
    poll(current + parameters.Settings.InputDelay);
    verify();
  }
  if (hasStopped || !error.empty()) return;
  simulation->PredictTo(current);
  simulation->Deliver();
}

void LockstepSession::start() {
  const InputExchange::Beginning* beginning = exchange->Begun();
  if (!beginning) return;
  parameters.Config = beginning->Config;
  try {
    simulation = std::make_unique<MatchSimulation>(parameters, beginning->LocalPlayers);
  } catch (const std::exception& fault) {
    error = std::string("the match can't start: ") + fault.what();
    return;
  }

  // Nobody was asked for the first ticks of the delay.
  const int32_t delay = parameters.Settings.InputDelay;
  const std::vector<PlayerInput> nothing(beginning->LocalPlayers.size());
  // With a delay of 3 from tick 0, ticks 1 to 3 get empty inputs and the first poll is for tick 4.
  // Ticks for which an earlier session has sent inputs are skipped.
  for (polled = std::max(current, beginning->SentTick); polled < current + delay;)
    exchange->Send(++polled, nothing);

  parameters.Callbacks->Raise(CallbackGameStarted{{simulation.get()}});
  // A handler of the start may have stopped the session already.
  if (!parameters.FrameData.empty() && !hasStopped)
    parameters.Callbacks->Raise(CallbackGameResynced{{simulation.get()}});
}

// Verified ticks that have come since the last update. A device that was away is behind them, and
// goes straight on from where the others are.
void LockstepSession::follow() {
  const int32_t delay = parameters.Settings.InputDelay;
  // If tick 1000 has come, the delay is 3 and the device is at 400, it goes on from 997. `polled`
  // rises to 1000, so no inputs are asked for ticks that are already settled.
  if (exchange->LastTick() - delay > current) {
    current = exchange->LastTick() - delay;
    polled = std::max(polled, exchange->LastTick());
  }
  verify();
}

void LockstepSession::verify() {
  // Ticks beyond the current one stay in the exchange, even when the input delay has filled them
  // in already.
  while (simulation->VerifiedTick() < std::min(current, exchange->LastTick()) && !hasStopped) {
    exchange->Next(next);
    try {
      simulation->Verify(next);
    } catch (const std::exception& fault) {
      error = "tick " + std::to_string(next.Tick) + ": " + fault.what();
      return;
    }
    if (!exchange->WantsChecksums()) continue;
    const uint64_t sum = ChecksumOf(*simulation->VerifiedFrame());
    // Folds both halves of the checksum into 32 bits. The lowest bit is set, so the value told is
    // never 0.
    exchange->TellChecksum(next.Tick, static_cast<uint32_t>(sum ^ sum >> 32) | 1);
  }
}

void LockstepSession::poll(int32_t tick) {
  if (tick <= polled) return;
  polled = tick;
  const std::vector<int>& seats = simulation->GetLocalPlayers();
  inputs.resize(seats.size());
  for (size_t i = 0; i < seats.size(); ++i) {
    inputs[i] = simulation->Poll(seats[i]);
    if (hasStopped) return;
    // Lets the prediction use the real input before the relay sends it back. A local match gets it
    // back directly from its own exchange.
    if (parameters.Link) simulation->Know(tick, seats[i], inputs[i]);
  }
  exchange->Send(tick, inputs);
}

}  // namespace lockstep
