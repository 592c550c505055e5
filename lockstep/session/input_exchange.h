// How the inputs of this device's players go out, and how verified ticks come in. A local match has
// both at once; a networked one goes by its relay (relay_exchange.h).
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "lockstep/session/tick_input.h"

namespace lockstep {

struct RuntimeConfigBase;

class InputExchange {
 public:
  virtual ~InputExchange() = default;

  struct Beginning {
    std::shared_ptr<const RuntimeConfigBase> Config;  // the one that holds for all
    std::vector<int> LocalPlayers;                    // their seats
    int32_t SentTick = 0;  // for which inputs of theirs were sent already, by an earlier session
  };
  // Once all players are there.
  virtual const Beginning* Begun() const = 0;
  virtual void Update() {}

  // What the local players do in that tick. Ticks come in their order.
  virtual void Send(int32_t tick, std::span<const PlayerInput> players) = 0;

  virtual int32_t LastTick() const = 0;    // the newest verified tick that has come
  virtual void Next(TickInput& tick) = 0;  // in order; there must be one
  virtual void TellChecksum(int32_t, uint32_t) {}
  virtual bool WantsChecksums() const { return false; }

  // By how much the session should run faster than time, in 1024ths; negative for slower.
  virtual int32_t Haste() const { return 0; }
  // Why the match can't go on; empty otherwise.
  virtual std::string Error() const { return {}; }
};

class LocalExchange : public InputExchange {
 public:
  // `inputDelay`: how far inputs are sent ahead.
  LocalExchange(std::shared_ptr<const RuntimeConfigBase> config, int32_t playerCount,
                int32_t inputDelay);

  const Beginning* Begun() const override { return &beginning; }
  void Send(int32_t tick, std::span<const PlayerInput> players) override;
  int32_t LastTick() const override { return lastTick; }
  void Next(TickInput& tick) override;

 private:
  Beginning beginning;
  std::vector<TickInput> ticks;  // round and round
  int32_t lastTick = 0, nextTick = 0;
};

}  // namespace lockstep
