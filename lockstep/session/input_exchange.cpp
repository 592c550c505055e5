/*
 * Hands the local inputs straight back as verified ticks, through a ring of `inputDelay + 1`
 * slots: with a delay of 3, tick 7 is written to slot 3 and has to be read before tick 11 is sent.
 */
#include "lockstep/session/input_exchange.h"

#include <algorithm>
#include <numeric>

namespace lockstep {

LocalExchange::LocalExchange(std::shared_ptr<const RuntimeConfigBase> config, int32_t playerCount,
                             int32_t inputDelay)
    : ticks(static_cast<size_t>(inputDelay) + 1) {
  beginning.Config = std::move(config);
  beginning.LocalPlayers.resize(static_cast<size_t>(playerCount));
  std::iota(beginning.LocalPlayers.begin(), beginning.LocalPlayers.end(), 0);
}

void LocalExchange::Send(int32_t tick, std::span<const PlayerInput> players) {
  // After a snapshot of tick 400 the first tick sent is 401, and reading has to begin there too.
  if (lastTick == 0) nextTick = tick;
  lastTick = tick;
  TickInput& slot = ticks[static_cast<size_t>(tick) % ticks.size()];
  slot.Tick = tick;
  std::copy(players.begin(), players.end(), slot.Players.begin());
}

void LocalExchange::Next(TickInput& tick) {
  tick = ticks[static_cast<size_t>(nextTick++) % ticks.size()];
}

}  // namespace lockstep
