/*
 * Starts a match from seat 0 and then from seat 1, and checks that the local seat comes out as 0
 * both times and that subtypes 0 and 1 swap while 2 stays.
 */
#include "client/online/host/bubble_set_service.h"

#include <gtest/gtest.h>

#include "engine/time/engine.h"
#include "lockstep/session/match_simulation.h"
#include "simulation/play/match_setup.h"
#include "simulation/play/whole_match.h"

namespace client {
namespace {

TEST(BubbleSetService, ShowsTheMatchFromThePlayersOwnSide) {
  const engine::Engine engine;  // frees what has ended
  const auto assets = simulation::LoadMatchAssets("assets/match");
  const auto setup = simulation::SetUpMatch(*assets, "score", 1, {});
  const auto parameters = simulation::WholeMatch::ParametersOf(assets, setup);
  const auto service = Make<BubbleSetService>();
  service->SetBubbleSet(MakeAsset<BubbleSet>());
  for (const int seat : {0, 1}) {
    service->OnSimGameStarted(lockstep::MatchSimulation(parameters, {seat}));
    EXPECT_EQ(service->InvertPlayer(lockstep::PlayerHandle::OfSeat(seat)), 0);
    EXPECT_EQ(service->InvertSubtype(0), seat);
    EXPECT_EQ(service->InvertSubtype(1), 1 - seat);
    EXPECT_EQ(service->InvertSubtype(2), 2);
  }
  // The flag is static and the loop leaves it true after seat 1; a match from seat 0 sets it back
  // for later tests.
  service->OnSimGameStarted(lockstep::MatchSimulation(parameters, {0}));
}

}  // namespace
}  // namespace client
