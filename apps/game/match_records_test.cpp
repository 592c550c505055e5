// A match whose players bring other records than the server expects counts as lost: client and server
// have to make the same ones.
#include <gtest/gtest.h>

#include "client/core/services/test_services.h"
#include "client/match/bubble_set.h"
#include "client/match/match_views.h"
#include "client/match/player_utils.h"
#include "client/online/game_data/test_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"
#include "server/backend/content.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/players.h"

namespace client {
namespace {

TEST(MatchRecords, AreWhatTheServerExpects) {
  Engine engine;
  Resources::SetFolder(BUILT_ASSETS);
  LoadTheme();
  const auto assets = MatchAssets();
  const server::Content content(Resources::Folder() + "/server", *assets);
  TestServices services;
  TestGameData data;
  data.Config = std::make_shared<Models::GameConfig>(content.GameConfig);
  services.Add<IBubbleSetService, BubbleSetService>().SetBubbleSet(
      Resources::Load<BubbleSet>("settings/bubble_set"));
  const auto* mode = dynamic_cast<const simulation::GameConfig*>(assets->FindByName("score"));
  for (int i = 0; i < simulation::BoosterTypeCount; ++i) {
    const auto booster = static_cast<BoosterType>(i);
    const auto brought = PlayerUtils::GeneratePlayerBoosterConfig(
        booster, content.StarLevels.LegacyLevel, data, false);
    const auto expected = simulation::SetUpPlayer(*assets, *mode, {.Booster = booster});
    EXPECT_EQ(brought.UltimateConfig, expected.UltimateConfig) << base::NameOf(booster);
    EXPECT_EQ(brought.BoosterAIConfigGuid, expected.BoosterAIConfigGuid) << base::NameOf(booster);
    EXPECT_EQ(brought.BubblesToFullyCharge, expected.BubblesToFullyCharge) << base::NameOf(booster);
    EXPECT_EQ(bool(brought.AutoLaunch), expected.AutoLaunch) << base::NameOf(booster);
    EXPECT_EQ(bool(brought.AllowUseAsLastMoveInTurn), expected.AllowUseAsLastMoveInTurn)
        << base::NameOf(booster);
  }
}

}  // namespace
}  // namespace client
