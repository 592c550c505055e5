#include "lockstep/session/relay_exchange.h"

#include <algorithm>

#include "base/log.h"
#include "lockstep/game.h"
#include "lockstep/session/snapshot.h"

namespace lockstep {
namespace {

constexpr int MostRefused = 100;  // then it doesn't get better

}  // namespace

RelayExchange::RelayExchange(const MatchParameters& parameters, int32_t lastTickIn)
    : game(*parameters.Game),
      link(parameters.Link),
      lastTick(lastTickIn),
      nextTick(lastTickIn + 1) {
  greeting = {.Description = DescriptionOf(game),
              .UpdateFPS = parameters.Settings.UpdateFPS,
              .PlayerCount = parameters.Settings.PlayerCount,
              .LocalPlayerCount = static_cast<uint8_t>(parameters.LocalPlayerCount),
              .Config = game.WriteConfig(*parameters.Config)};
}

void RelayExchange::Update() {
  if (link->Connection() != connection) {
    connection = link->Connection();
    if (connection) join();
  }
  std::vector<std::byte> message;
  while (link->Receive(message)) {
    try {
      ReadMessage<StartMessage, RefusalMessage, TicksMessage, DifferenceMessage>(
          message, [&](auto& read) { take(read); });
      refused = 0;
    } catch (const std::exception& fault) {
      base::Log::Write(base::LogKind::Warning,
                       std::string("refused from the relay: ") + fault.what());
      if (++refused > MostRefused) error = "the relay can't be understood";
      join();  // something may be missing now: it begins anew behind our last tick
    }
  }
}

void RelayExchange::join() {
  hasStarted = false;
  greeting.LastTick = lastTick;
  link->Send(WriteMessage(greeting));
}

void RelayExchange::take(const StartMessage& start) {
  if (start.Seats.size() != greeting.LocalPlayerCount ||
      std::any_of(start.Seats.begin(), start.Seats.end(),
                  [&](int s) { return s >= greeting.PlayerCount; }))
    throw base::Error("seats that can't be ours");
  if (!hasBegun) {
    beginning.Config = game.ReadConfig(start.Config);
    beginning.LocalPlayers.assign(start.Seats.begin(), start.Seats.end());
    beginning.SentTick = start.ReceivedTick;
    hasBegun = true;
  }
  goOn(start.ReceivedTick);
}

// What was on its way when the last connection broke is sent again.
void RelayExchange::goOn(int32_t receivedTick) {
  hasStarted = true;
  forgetUpTo(receivedTick);
  for (const Sent& inputs : sent) send(inputs);
}

void RelayExchange::take(const RefusalMessage& refusal) {
  error = "the match can't be joined: " + refusal.Why;
}

void RelayExchange::take(TicksMessage& ticks) {
  if (!hasBegun) throw base::Error("ticks before the start");
  if (ticks.Count < 1 || ticks.FirstTick < 1 || ticks.Count > INT32_MAX - ticks.FirstTick)
    throw base::Error("ticks that can't be");
  if (ticks.FirstTick > lastTick + 1) {
    if (!hasStarted) return;  // they come again
    throw base::Error("ticks from " + std::to_string(ticks.FirstTick) + " on; the next is " +
                      std::to_string(lastTick + 1));
  }
  const int32_t newTicks = ticks.FirstTick + ticks.Count - 1 - lastTick;
  if (newTicks <= 0) return;  // it was asked for them twice
  // Looked through at once: Next can't refuse anything any more.
  TickLog log(greeting.PlayerCount, ticks.FirstTick, ticks.Count, std::move(ticks.Ticks));
  TickInput tick;
  for (TickLog::Reader test(log); test.Next(tick);) {
  }
  logs.push_back(std::move(log));
  lastTick += newTicks;
  hasStarted ? forgetUpTo(ticks.ReceivedTick) : goOn(ticks.ReceivedTick);
  if (ticks.Lead != INT32_MAX) adjust(ticks.Lead);
}

void RelayExchange::take(const DifferenceMessage& difference) {
  base::Log::Write(base::LogKind::Error, "the devices of this match differ from tick " +
                                             std::to_string(difference.Tick) + " on");
}

void RelayExchange::Next(TickInput& tick) {
  if (!reader) reader = std::make_unique<TickLog::Reader>(logs.front());
  do reader->Next(tick);
  while (tick.Tick < nextTick);  // known from the log before
  if (nextTick++ == logs.front().LastTick()) {
    reader.reset();
    logs.pop_front();
  }
}

void RelayExchange::Send(int32_t tick, std::span<const PlayerInput> players) {
  sent.push_back({tick, {players.begin(), players.end()}});
  if (hasStarted && connection == link->Connection()) send(sent.back());
}

void RelayExchange::send(const Sent& inputs) {
  link->Send(
      WriteMessage(InputsMessage{inputs.Tick, inputs.Players, firstChecksumTick, checksums}));
  checksums.clear();
}

void RelayExchange::forgetUpTo(int32_t receivedTick) {
  while (!sent.empty() && sent.front().Tick <= receivedTick) sent.pop_front();
}

void RelayExchange::TellChecksum(int32_t tick, uint32_t checksum) {
  if (checksums.empty()) firstChecksumTick = tick;
  checksums.push_back(checksum);
}

// Runs ahead just far enough that inputs are in time: the one that came latest of late should have
// been there a tick before it was needed.
void RelayExchange::adjust(int32_t lead) {
  lowestLead = lead <= lowestLead ? lead : lowestLead + (lead - lowestLead) / 64 + 1;
  const int64_t wanted = 1'000'000 / greeting.UpdateFPS;
  // A gap is closed within a second or so, and never by running visibly slower or faster.
  haste =
      static_cast<int32_t>(std::clamp<int64_t>((wanted - lowestLead) * 1024 / 1'000'000, -64, 256));
}

}  // namespace lockstep
