// The device's side of a relay.
#pragma once

#include <deque>

#include "lockstep/session/input_exchange.h"
#include "lockstep/session/match_parameters.h"
#include "lockstep/session/messages.h"

namespace lockstep {

class RelayExchange : public InputExchange {
 public:
  // `lastTick`: the last verified one; 0 at the start of a match.
  RelayExchange(const MatchParameters& parameters, int32_t lastTick);

  const Beginning* Begun() const override { return hasBegun ? &beginning : nullptr; }
  void Update() override;
  void Send(int32_t tick, std::span<const PlayerInput> players) override;
  int32_t LastTick() const override { return lastTick; }
  void Next(TickInput& tick) override;
  void TellChecksum(int32_t tick, uint32_t checksum) override;
  bool WantsChecksums() const override { return true; }
  int32_t Haste() const override { return haste; }
  std::string Error() const override { return error; }

 private:
  struct Sent {
    int32_t Tick;
    std::vector<PlayerInput> Players;
  };

  void join();
  void goOn(int32_t receivedTick);
  void take(const StartMessage& start);
  void take(const RefusalMessage& refusal);
  void take(TicksMessage& ticks);
  void take(const DifferenceMessage& difference);
  void send(const Sent& inputs);
  void forgetUpTo(int32_t receivedTick);
  void adjust(int32_t lead);

  const lockstep::Game& game;
  const std::shared_ptr<RelayLink> link;
  JoinMessage greeting;
  int connection = 0;       // on which it has joined
  bool hasStarted = false;  // on this connection
  int refused = 0;          // since the last message that was good
  bool hasBegun = false;
  Beginning beginning;
  std::string error;

  std::deque<Sent> sent;  // until the relay says that it has them
  std::deque<TickLog> logs;
  std::unique_ptr<TickLog::Reader> reader;  // of the first of them
  int32_t lastTick, nextTick;

  int32_t firstChecksumTick = 0;
  std::vector<uint32_t> checksums;

  int64_t lowestLead = INT32_MAX;  // lately, in microseconds
  int32_t haste = 0;
};

}  // namespace lockstep
