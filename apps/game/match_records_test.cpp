// A match whose players bring other records than the server expects counts as lost: client and server
// have to make the same ones.
#include <gtest/gtest.h>

#include "client/core/services/test_services.h"
#include "client/core/storage/local_storage.h"
#include "client/match/bubble_set.h"
#include "client/match/match_views.h"
#include "client/match/player_utils.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"
#include "server/backend/content.h"
#include "server/rooms/match_judge.h"
#include "simulation/schema/config/game_config_data.h"

namespace client {
namespace {

// Goes through five modes with every booster, lets the client make the records of a match against
// a bot, and has the server's own judge look at both. A rule changed on one side alone fails here,
// with the mode and booster named.
TEST(MatchRecords, AreWhatTheServerExpects) {
  Engine engine;
  Resources::SetFolder(BUILT_ASSETS);
  LoadTheme();
  const auto assets = MatchAssets();
  const server::Content content(Resources::Folder() + "/server", *assets);
  TestServices services;
  auto& data = services.Add<IDynamicGameData, TestGameData>();
  // The client gets a copy of the server's config, so a difference can only come from how the
  // records are made.
  data.Config = std::make_shared<Models::GameConfig>(content.GameConfig);
  data.Modules = std::make_shared<LegacyModulesData>();
  data.Modules->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>();
  data.Modules->TrophyRoad->Matchmaking.emplace().BotKey = "easy";
  services.Add<IBubbleSetService, BubbleSetService>().SetBubbleSet(
      Resources::Load<BubbleSet>("settings/bubble_set"));

  lockstep::RuntimeAssetSet own;
  for (const char* name : {"score", "battle", "multiplier", "laser", "solo"}) {
    // Casting to a reference throws if the asset is of another type, instead of going on with a
    // null pointer.
    const auto& mode = dynamic_cast<const simulation::GameConfig&>(*assets->FindByName(name));
    for (int i = 0; i < simulation::BoosterTypeCount; ++i) {
      const auto booster = static_cast<BoosterType>(i);
      // GetRuntimePlayers takes no booster as an argument, so the choice has to be stored before
      // each call.
      LocalStorage::SetLastSelectedBooster(booster);
      simulation::RuntimeConfig match;
      match.PlayVsAI = true;
      const auto players = PlayerUtils::GetRuntimePlayers(match, mode, own);
      // Has to stop the test, since the loop below indexes both records: false is 0, the player,
      // and true is 1, the bot.
      ASSERT_EQ(players.size(), 2u);
      for (const bool isBot : {false, true})
        EXPECT_TRUE(server::IsHonest(*assets, mode, players[isBot], isBot))
            << name << ", " << base::NameOf(booster) << (isBot ? ", the bot" : "");
    }
  }
}

}  // namespace
}  // namespace client
