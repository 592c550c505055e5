// What the client asks of a running match.
#include <gtest/gtest.h>

#include "client/core/behaviours/bound_bool.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/game_utils.h"
#include "client/match/game_start_data.h"
#include "client/match/game_stats.h"
#include "client/match/match_analytics_events.h"
#include "client/match/versus_data.h"
#include "engine/scene/scene_object.h"
#include "engine/time/engine.h"
#include "lockstep/session/match_runner.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/frame.h"

namespace client {
namespace {

using lockstep::MatchRunner;
using lockstep::PlayerHandle;

// Reads back the bot's name from an end event. Only the start data differs between calls, so a
// different result comes from it alone.
std::string ReportedBot(const GameStartData& start) {
  const GameEndAnalyticsEvent event(start, nullptr, {}, nullptr, 0, true, "score", {}, {}, 0, 0, 0,
                                    0, 0, 0);
  return *ToText(event.CustomParameters.At("BotName"));
}

TEST(RunningMatch, HearsOfTheSettingAndIsKnownToRun) {
  Engine engine;
  auto& toggle = SceneObject::New("toggle").Add<AutoselectBubbleValue>();
  EXPECT_TRUE(toggle.GetValue());
  // Nothing has been started yet, so this has to work without a runner.
  EXPECT_FALSE(GameUtils::IsGameRunningAndNotEnded());
  toggle.SetValue(true);  // there is nobody to tell

  const auto assets = simulation::LoadMatchAssets("assets/match");
  // The person comes first and the bot "easy" second; the checks of the reported name at the end
  // rest on this order.
  const auto setup =
      simulation::SetUpMatch(*assets, "score", 7, {{{.Name = "Mila"}, {.Bot = "easy"}}});
  // Subscribed before StartGame so that the start isn't missed. Both seats are local, so the data
  // of the bot is sent from here too.
  lockstep::SimulationCallbacks::Default().Subscribe<lockstep::CallbackGameStarted>(
      {&engine}, [&](const auto& started) {
        for (const int seat : started.Game->GetLocalPlayers())
          started.Game->SendPlayerData(seat, setup.Players[static_cast<size_t>(seat)]);
      });
  const MatchRunner& runner =
      MatchRunner::StartGame("me", {.Game = &simulation::BubbleShooter::Instance(),
                                    .Config = setup.Config,
                                    .Assets = assets,
                                    .LocalPlayerCount = 2});
  // Ten steps of 0.1 bring the match to a verified frame, which the checks below read.
  for (int i = 0; i < 10; ++i) MatchRunner::UpdateAll(0.1);
  EXPECT_TRUE(GameUtils::IsGameRunningAndNotEnded());
  // Looks the verified frame up anew at each call and uses it without a null check, so call it
  // only while the match runs.
  const auto loads = [&] {
    const auto& frame =
        static_cast<const simulation::Frame&>(*runner.Simulation()->VerifiedFrame());
    return frame.AutoLoadsBubbles(PlayerHandle::OfSeat(0));
  };
  EXPECT_TRUE(loads());
  toggle.SetValue(false);
  // The change is looked for in a verified frame, so the match has to be stepped on before it can
  // show.
  for (int i = 0; i < 10; ++i) MatchRunner::UpdateAll(0.1);
  EXPECT_FALSE(loads());
  // The toggle changes the stored setting as well as the running match.
  EXPECT_FALSE(LocalStorage::AutoselectBubble());

  GameStartData start;
  start.VersusData = std::make_shared<VersusData>();
  start.Players = {setup.Players.begin(), setup.Players.end()};
  EXPECT_EQ(ReportedBot(start), "") << "a match between people";
  // The players are the same as before: the bot among them is named only once VsBot is set.
  start.VsBot = true;
  EXPECT_EQ(ReportedBot(start), "easy");
  // With the bot gone from the list there is no name to report, and the text is empty even though
  // VsBot is still set.
  start.Players.pop_back();
  EXPECT_EQ(ReportedBot(start), "");

  MatchRunner::ShutdownAll(true);
  MatchRunner::UpdateAll(0.0);
  EXPECT_FALSE(GameUtils::IsGameRunningAndNotEnded());
  // The handler holds references to local variables, so it has to be gone before they are.
  lockstep::SimulationCallbacks::Default().RemoveListener(&engine);
}

}  // namespace
}  // namespace client
