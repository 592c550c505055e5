/*
 * Checks that AsTold puts the backend's verdict in place of the simulation's own winner and loser.
 */
#include "client/online/host/game_over_host_listener.h"

#include <gtest/gtest.h>

namespace client {
namespace {

TEST(GameOver, TheBackendSaysWhoHasWon) {
  using Told = protocol::GameOverResolutionType;
  const auto own = lockstep::PlayerHandle::OfSeat(0), other = lockstep::PlayerHandle::OfSeat(1);
  simulation::GameResolutionState ahead;
  ahead.Winner = own;
  ahead.Loser = other;
  const simulation::GameResolutionState nobodyScored;
  // One state agrees with Victory and contradicts Defeat; the other names nobody, so both seats
  // must be filled in.
  for (const auto& state : {ahead, nobodyScored})
    for (const auto& [told, winner] : {std::pair{Told::Victory, own}, {Told::Defeat, other}}) {
      EXPECT_EQ(AsTold(state, own, told).Winner, winner);
      EXPECT_EQ(AsTold(state, own, told).Loser, winner == own ? other : own);
    }
}

}  // namespace
}  // namespace client
