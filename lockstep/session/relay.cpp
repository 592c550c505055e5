/*
 * Brings devices together in one match and settles what each seat does in each tick. Receive gives
 * a message to one of the two take methods: joins lead to startWhenFull, or straight to sendStart
 * for a device that comes back, and inputs wait in their seat's queue until closeTicks has fix
 * make one input of them for each seat. Under Pace::Clock ticks close by time in Update, under the
 * others when all inputs are there. Closed ticks go into the log, from which returning devices
 * catch up. No frame is computed here; the game only reads bytes.
 */
#include "lockstep/session/relay.h"

#include <algorithm>

#include "base/log.h"
#include "lockstep/game.h"
#include "lockstep/session/snapshot.h"

namespace lockstep {
namespace {

constexpr int64_t Second = 1'000'000'000;
constexpr int64_t HeadStart = 5 * Second;  // of a device before the time
constexpr int32_t MostTicksAhead = 600;    // inputs for later ticks are no honest ones
constexpr int32_t MostLogged = 10;         // refusals of one member
// What a match may cost, and each member of it. Honest ones need a tenth.
constexpr int32_t MostTicks = 60 * 60 * 60;
constexpr int32_t MostReturns = 100;        // each takes a look at all ticks
constexpr size_t MostBrought = 512 * 1024;  // bytes of commands and records, which go to all others
// Makes many small ones costly as well: a command of one byte counts as 65, so 8,065 of them fit.
constexpr size_t BroughtByEach = 64;        // besides its own
constexpr size_t ComfortableSize = 32 * 1024;  // of a message, when much has to be sent

}  // namespace

// A device that sends thousands of these would fill the disk.
void Relay::logRefusal(Member& member, const std::string& why) {
  if (++member.Refusals > MostLogged) return;
  base::Log::Write(base::LogKind::Warning, "relay: refused from " + member.Name + ": " + why);
}

Relay::Relay(const lockstep::Game& gameIn, Pace paceIn) : game(gameIn), pace(paceIn) {}

// ---- members

int Relay::Connect(const std::string& name, Send send) {
  // A name that is known gets its old member back, with its seats and ReceivedTick. The new number
  // cuts off the old connection: what still comes under it, or its Disconnect, finds no member.
  auto member =
      std::find_if(members.begin(), members.end(), [&](auto& m) { return m.Name == name; });
  if (member == members.end()) {
    members.push_back({.Name = name});
    member = members.end() - 1;
  }
  member->Connection = ++connections;
  member->IsFollowing = false;
  member->SendTo = std::move(send);
  return member->Connection;
}

void Relay::Disconnect(int connection) {
  for (Member& member : members) {
    if (member.Connection != connection) continue;
    member.Connection = 0;
    member.IsFollowing = false;
    member.SendTo = nullptr;
    if (!hasStarted) member.Joined = 0;  // its places are free again
  }
}

std::vector<uint8_t> Relay::SeatsOf(const std::string& name) const {
  for (const Member& member : members)
    if (member.Name == name) return member.Seats;
  return {};
}

void Relay::Receive(int connection, std::span<const std::byte> message) {
  for (Member& member : members) {
    if (member.Connection != connection) continue;
    // A message that can't be read or isn't allowed is logged and dropped; the connection stays.
    try {
      ReadMessage<JoinMessage, InputsMessage>(message,
                                              [&](const auto& read) { take(member, read); });
    } catch (const std::exception& error) {
      logRefusal(member, error.what());
    }
    return;
  }
}

// Gives the reason against a join, or an empty string when there is none. It can also throw, from
// ReadConfig; take makes a reason of that too.
std::string Relay::whyNot(const Member& member, const JoinMessage& join) const {
  if (join.Description != DescriptionOf(game)) return "it has another version of the game";
  if (hasStarted) {
    if (member.Seats.empty()) return "the match has begun without it";
    if (member.Seats.size() != join.LocalPlayerCount) return "it comes back with other players";
    if (member.Returns > MostReturns) return "it has come back too often";
    if (join.LastTick < 0 || join.LastTick > log.LastTick())
      return "it goes on from tick " + std::to_string(join.LastTick) +
             ", which this match doesn't have";
    return {};
  }
  if (join.LastTick != 0) return "its match has begun elsewhere";
  int32_t taken = join.LocalPlayerCount;
  bool isFirst = true;
  // A join sent twice replaces the first, so the member's own places aren't counted. In a match
  // for 4 with 3 places taken by others, a device with 2 players comes to 5 and is refused.
  for (const Member& other : members) {
    if (&other == &member || !other.Joined) continue;
    isFirst = false;
    taken += other.PlayerCount;
  }
  if (!isFirst && (join.PlayerCount != playerCount || join.UpdateFPS != updateFPS))
    return "it wants another match than the others";
  if (join.PlayerCount < 1 || join.PlayerCount > MaxPlayers || join.UpdateFPS < 1 ||
      join.UpdateFPS > 1000)
    return "there is no such match";
  if (join.LocalPlayerCount < 1 || taken > join.PlayerCount)
    return "there is no place for its players";
  // Only the first one's set-up is used; all get it back in their StartMessage.
  if (isFirst) game.ReadConfig(join.Config);
  return {};
}

void Relay::take(Member& member, const JoinMessage& join) {
  // Counted before the checks, so refused returns use up the allowance as well.
  if (hasStarted) ++member.Returns;
  std::string why;
  try {
    why = whyNot(member, join);
  } catch (const std::exception& error) {
    why = error.what();
  }
  if (!why.empty()) {
    logRefusal(member, why);
    member.SendTo(WriteMessage(RefusalMessage{why}));
    return;
  }
  if (hasStarted) return sendStart(member, join.LastTick);
  // The first to join settles the match. When all have left before the start, the next one settles
  // it anew.
  if (std::none_of(members.begin(), members.end(), [](const Member& m) { return m.Joined; })) {
    config = join.Config;
    playerCount = join.PlayerCount;
    updateFPS = join.UpdateFPS;
  }
  member.Joined = ++joined;
  member.PlayerCount = join.LocalPlayerCount;
  startWhenFull();
}

void Relay::startWhenFull() {
  std::vector<Member*> all;
  int32_t players = 0;
  for (Member& member : members) {
    if (!member.Joined) continue;
    all.push_back(&member);
    players += member.PlayerCount;
  }
  if (players < playerCount) return;
  // Seats go by the order of joining: a first device with 2 players gets 0 and 1, the next one
  // starts at 2.
  std::sort(all.begin(), all.end(), [](auto* a, auto* b) { return a->Joined < b->Joined; });
  hasStarted = true;
  log = TickLog(playerCount);
  uint8_t seat = 0;
  for (Member* member : all)
    for (int i = 0; i < member->PlayerCount; ++i) member->Seats.push_back(seat++);
  for (Member* member : all) sendStart(*member, 0);
}

// Sends the set-up and then the ticks after lastTick, in parts that end at about 32 KiB or at the
// newest tick. With the log at 500 and lastTick 300 these are 301 to 500; with nothing new only
// the StartMessage goes out. From here on closeTicks includes the member.
void Relay::sendStart(Member& member, int32_t lastTick) {
  member.IsFollowing = true;
  member.SendTo(WriteMessage(StartMessage{member.Seats, member.ReceivedTick, config}));
  TickLog::Reader reader(log);
  TickInput tick;
  TickLog part(playerCount, lastTick + 1);
  while (reader.Next(tick)) {
    if (tick.Tick <= lastTick) continue;
    part.Add(tick);
    if (tick.Tick < log.LastTick() && part.Bytes().size() < ComfortableSize) continue;
    member.SendTo(WriteMessage(TicksMessage{.ReceivedTick = member.ReceivedTick,
                                            .Lead = INT32_MAX,
                                            .FirstTick = part.FirstTick(),
                                            .Count = tick.Tick - part.FirstTick() + 1,
                                            .Ticks = {part.Bytes().begin(), part.Bytes().end()}}));
    part = TickLog(playerCount, tick.Tick + 1);
  }
}

// ---- inputs

void Relay::take(Member& member, const InputsMessage& inputs) {
  if (!hasStarted || member.Seats.empty()) throw base::Error("inputs before the start");
  if (inputs.Players.size() != member.Seats.size())
    throw base::Error("inputs for " + std::to_string(inputs.Players.size()) + " players; it has " +
                      std::to_string(member.Seats.size()));
  // Ticks must rise from message to message, which keeps each seat's queue in order for fix. With
  // the log at 100 and 104 received last, 105 to 700 are taken.
  if (inputs.Tick <= member.ReceivedTick || inputs.Tick > log.LastTick() + MostTicksAhead)
    throw base::Error("an input for tick " + std::to_string(inputs.Tick) + " at tick " +
                      std::to_string(log.LastTick()));
  member.ReceivedTick = inputs.Tick;
  if (pace == Pace::Clock && log.LastTick() > 0) {
    // The smallest lead since the last TicksMessage is kept: after 30,000 and 12,000 microseconds
    // a lead of 50,000 leaves it at 12,000. The lower bound keeps the cast within int32_t.
    const int64_t lead = (closingTime(inputs.Tick) - now) / 1000;
    member.Lead = static_cast<int32_t>(std::clamp<int64_t>(lead, -1'000'000'000, member.Lead));
  }

  for (size_t i = 0; i < inputs.Players.size(); ++i) {
    Seat& seat = seats[member.Seats[i]];
    PlayerInput input = inputs.Players[i];
    if (!game.IsInputReadable(input.Input.Bytes())) {
      logRefusal(member, "an input that can't be read");
      input.Input = {};
    }
    vet(member, input);
    // A device that goes on sending the same input gives no new command with it.
    const bool hasNewCommand =
        !(input.Input == seat.LastSent) && game.InputCarriesCommand(input.Input.Bytes());
    seat.LastSent = input.Input;
    // Still open: fix takes it when its turn comes. For a closed tick the plain input is lost, but
    // commands and records go into the next ticks.
    if (inputs.Tick > log.LastTick()) {
      seat.Inputs.push_back({inputs.Tick, std::move(input), hasNewCommand});
      continue;
    }
    if (hasNewCommand) seat.Moved.push_back(input.Input);
    if (!input.Command.empty()) seat.Commands.push_back(std::move(input.Command));
    if (!input.Record.empty()) seat.Records.push_back(std::move(input.Record));
  }
  compare(inputs.FirstChecksumTick, inputs.Checksums);
  if (pace != Pace::Clock) closeCompleteTicks();
}

// Commands and records that devices would refuse, and too many of them, get no further.
void Relay::vet(Member& member, PlayerInput& input) const {
  if (input.Command.empty() && input.Record.empty()) return;
  try {
    // The sum isn't lowered again, so past the limit all later commands and records of this member
    // are refused.
    member.Brought += BroughtByEach + input.Command.size() + input.Record.size();
    if (member.Brought > MostBrought) throw base::Error("more than a match needs");
    BitBuffer command = BitBuffer::Reader(input.Command);
    if (!input.Command.empty() && !game.Commands().Read(command))
      throw base::Error("an unknown command");
    if (!input.Record.empty()) game.ReadPlayer(input.Record);
  } catch (const std::exception& error) {
    logRefusal(member, error.what());
    // One bad part drops both; the input itself stays.
    input.Command.clear();
    input.Record.clear();
  }
}

void Relay::compare(int32_t firstTick, const std::vector<uint32_t>& sums) {
  // All sums must belong to closed ticks: with the log at 100, ten of them may begin at 91 at the
  // latest.
  if (firstTick < 1 || sums.size() > static_cast<size_t>(log.LastTick()) ||
      firstTick > log.LastTick() - static_cast<int32_t>(sums.size()) + 1)
    return;
  checksums.resize(static_cast<size_t>(log.LastTick()) + 1);
  for (size_t i = 0; i < sums.size(); ++i) {
    const int32_t tick = firstTick + static_cast<int32_t>(i);
    uint32_t& known = checksums[static_cast<size_t>(tick)];
    // 0 means that no checksum has come for this tick; the first one to come is the measure for
    // the others.
    if (!known) known = sums[i];
    if (known == sums[i] || firstDifferentTick) continue;
    firstDifferentTick = tick;
    base::Log::Write(base::LogKind::Error,
                     "relay: two devices differ from tick " + std::to_string(tick) + " on");
    for (const Member& member : members)
      if (member.SendTo) member.SendTo(WriteMessage(DifferenceMessage{tick}));
  }
}

// ---- ticks

void Relay::Update(RealTime elapsed) {
  if (!hasStarted || pace == Pace::AllInputs || log.LastTick() >= MostTicks) return;
  if (pace == Pace::AllInputsInTime) {
    now += elapsed.Nanoseconds;
    return closeCompleteTicks();
  }
  // With nobody following the clock stands still, so a returning device finds the match where it
  // stopped.
  if (std::none_of(members.begin(), members.end(), [](const Member& m) { return m.IsFollowing; }))
    return;
  const int64_t time =
      std::min(elapsed.Nanoseconds, Second / 4);  // after a stop nothing is made up for
  if (log.LastTick() == 0) {
    // The clock begins when everybody's first input is there: then the next ones will be in time.
    const bool isReady = std::all_of(members.begin(), members.end(), [](const Member& m) {
      return !m.IsFollowing || m.ReceivedTick > 0;
    });
    // A slow device can hold up the start for about 2 s; now doesn't move in that time, so no
    // ticks pile up.
    waited += time;
    if (!isReady && waited < 2 * Second) return;
  }
  now += time;
  int32_t due = 0;
  while (now >= closingTime(log.LastTick() + due + 1)) ++due;
  closeTicks(due);
}

// Counts how many of the next ticks have an input from each seat, and closes them together. With
// the log at 10, one seat holding 11 to 13 and the other 11 and 12, that is 2.
void Relay::closeCompleteTicks() {
  int32_t complete = 0;
  const auto isThere = [&](const Seat& seat) {
    return seat.Inputs.size() > static_cast<size_t>(complete) &&
           seat.Inputs[static_cast<size_t>(complete)].Tick == log.LastTick() + complete + 1;
  };
  const auto isTime = [&] {
    return pace == Pace::AllInputs || closingTime(log.LastTick() + complete + 1) <= now + HeadStart;
  };
  while (log.LastTick() + complete < MostTicks && isTime() &&
         std::all_of(seats.begin(), seats.begin() + playerCount, isThere))
    ++complete;
  closeTicks(complete);
}

void Relay::closeTicks(int32_t count) {
  if (count <= 0) return;
  TickLog closed(playerCount, log.LastTick() + 1);
  for (int32_t i = 0; i < count; ++i) {
    TickInput tick;
    tick.Tick = log.LastTick() + 1;
    for (const Member& member : members)
      for (const uint8_t seat : member.Seats) {
        PlayerInput& input = tick.Players[seat];
        input = fix(seats[seat], tick.Tick);
        input.IsConnected = member.IsFollowing;
        // The next fix compares with this, and repeats it when no input has come.
        seats[seat].Last = input;
      }
    log.Add(tick);
    closed.Add(tick);
  }
  TicksMessage message{.FirstTick = closed.FirstTick(),
                       .Count = count,
                       .Ticks = {closed.Bytes().begin(), closed.Bytes().end()}};
  for (Member& member : members) {
    if (!member.IsFollowing) continue;
    message.ReceivedTick = member.ReceivedTick;
    message.Lead = std::exchange(member.Lead, INT32_MAX);
    member.SendTo(WriteMessage(message));
  }
}

// What the player does in that tick.
PlayerInput Relay::fix(Seat& seat, int32_t tick) {
  PlayerInput input = seat.Last.Repeated();
  if (!seat.Inputs.empty() && seat.Inputs.front().Tick == tick) {
    Arrived own = std::move(seat.Inputs.front());
    seat.Inputs.pop_front();
    if (!own.Input.Command.empty()) seat.Commands.push_back(std::move(own.Input.Command));
    if (!own.Input.Record.empty()) seat.Records.push_back(std::move(own.Input.Record));
    // With X in the last tick, a new command X would look like the old one, so it waits: this tick
    // gets an empty input and the next one X. Commands already waiting go first.
    const bool mustWait = !seat.Moved.empty() || own.Input.Input == seat.Last.Input;
    if (own.HasNewCommand && mustWait) seat.Moved.push_back(own.Input.Input);
    input.Input = own.Input.Input;
    input.IsRepeatable = own.Input.IsRepeatable;
  }
  if (!seat.Moved.empty()) {
    // Rules tell a new command by its input being another than the last: equal ones need a gap.
    if (seat.Moved.front() == seat.Last.Input) {
      input.Input = {};
    } else {
      input.Input = seat.Moved.front();
      seat.Moved.pop_front();
    }
  }
  // One command and one record a tick; three late commands are spread over three ticks in the
  // order of their coming.
  const auto takeNext = [](std::deque<std::vector<std::byte>>& queue) {
    if (queue.empty()) return std::vector<std::byte>();
    std::vector<std::byte> next = std::move(queue.front());
    queue.pop_front();
    return next;
  };
  input.Command = takeNext(seat.Commands);
  input.Record = takeNext(seat.Records);
  return input;
}

}  // namespace lockstep
