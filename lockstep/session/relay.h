// The room's side of a match, without a socket: it gives out the seats, fixes what each player does
// in each tick, and sends that to all. It knows no rules and runs no ticks.
//
//   Relay relay(game, Relay::Pace::Clock);
//   int connection = relay.Connect("account 7", [&](std::span<const std::byte> message) { ... });
//   relay.Receive(connection, message);               // whatever comes from there, as it comes
//   relay.Update(elapsed);
//
// Nothing that a device sends is trusted: what can't be used is refused with a line in the log, and
// the match goes on.
#pragma once

#include <array>
#include <cstdint>
#include <deque>
#include <functional>
#include <span>
#include <string>
#include <vector>

#include "lockstep/math/float_conversion.h"
#include "lockstep/session/messages.h"

namespace lockstep {

class Game;

class Relay {
 public:
  enum class Pace {
    // A tick is closed when its time has come. An input that is late by then is replaced by a
    // repeated one; but when it carries a command, that moves to the next open tick.
    Clock,
    // A tick is closed once all inputs are there: nothing is late, replaced or moved, whatever the
    // delay. One seed then gives one checksum.
    AllInputs,
    // The same, but nobody plays ahead of the time that has passed since the start by more than some
    // seconds. What comes sooner waits.
    AllInputsInTime,
  };
  using Send = std::function<void(std::span<const std::byte> message)>;

  Relay(const Game& game, Pace pace);

  // `member`: who it is, as the room knows it. One who was here before gets the same seats again.
  int Connect(const std::string& member, Send send);
  void Disconnect(int connection);
  void Receive(int connection, std::span<const std::byte> message);
  // The clock stands still while nobody is connected.
  void Update(RealTime elapsed);

  bool HasStarted() const { return hasStarted; }
  // Those of the member's players; none before the start.
  std::vector<uint8_t> SeatsOf(const std::string& member) const;
  const TickLog& Log() const { return log; }  // all closed ticks
  // The first tick from which two devices came out with different frames; 0 for none. Where both run
  // in this process, DifferenceOf their verified frames then names the fields.
  int32_t FirstDifferentTick() const { return firstDifferentTick; }

 private:
  struct Member {
    std::string Name;
    int Connection = 0;        // 0 while it is away
    bool IsFollowing = false;  // gets each tick: it has said on this connection from where on
    Send SendTo = {};
    int Joined = 0;  // its place in the order of joining; 0 until it has joined
    uint8_t PlayerCount = 0;
    std::vector<uint8_t> Seats = {};
    int32_t ReceivedTick = 0;
    int32_t Lead = INT32_MAX;  // the smallest since it was last told
    int32_t Refusals = 0;
    int32_t Returns = 0;
    size_t Brought = 0;  // bytes of commands and records
  };
  struct Arrived {
    int32_t Tick;
    PlayerInput Input;
    bool HasNewCommand;  // an input that must reach the rules
  };
  // What has come from a player and isn't in a tick yet.
  struct Seat {
    std::deque<Arrived> Inputs;    // in the order of their ticks
    std::deque<InputBytes> Moved;  // had a command, and came too late
    std::deque<std::vector<std::byte>> Commands, Records;
    InputBytes LastSent;
    PlayerInput Last;  // in the last closed tick
  };

  static void logRefusal(Member& member, const std::string& why);
  void take(Member& member, const JoinMessage& join);
  void take(Member& member, const InputsMessage& inputs);
  std::string whyNot(const Member& member, const JoinMessage& join) const;
  void vet(Member& member, PlayerInput& input) const;
  void compare(int32_t firstTick, const std::vector<uint32_t>& sums);
  void startWhenFull();
  void sendStart(Member& member, int32_t lastTick);
  void closeCompleteTicks();
  void closeTicks(int32_t count);
  PlayerInput fix(Seat& seat, int32_t tick);
  int64_t closingTime(int32_t tick) const { return int64_t{tick} * 1'000'000'000 / updateFPS; }

  const lockstep::Game& game;
  const Pace pace;
  std::deque<Member> members;
  std::array<Seat, MaxPlayers> seats;
  std::vector<std::byte> config;
  int32_t playerCount = 0, updateFPS = 60;
  int connections = 0, joined = 0;

  bool hasStarted = false;
  int64_t waited = 0;  // nanoseconds, for the first inputs
  int64_t now = 0;     // nanoseconds since the match runs
  TickLog log{1};
  std::vector<uint32_t> checksums;  // by tick; 0 while nobody has sent it
  int32_t firstDifferentTick = 0;
};

}  // namespace lockstep
