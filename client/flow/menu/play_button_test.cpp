/*
 * Checks how the play button's state follows from lock, tokens and coins. Each row fills the
 * registered game data with a user, passes the token count to FindState directly as well, and
 * compares the resulting state.
 */
#include "client/flow/menu/play_button.h"

#include <gtest/gtest.h>

#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "engine/time/engine.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

TEST(PlayButton, SaysWhatItTakesToPlay) {
  using State = PlayButton::State;
  const struct {
    const char* What;
    bool IsLocked;
    int Tokens, Coins;
    State Expected;
  } cases[] = {
      {"a token is spent first", false, 1, 100, State::PlayWithToken},
      {"a token needs no coins", false, 1, 0, State::PlayWithToken},
      {"just enough coins", false, 0, 20, State::PlayWithCoins},
      {"too few coins", false, 0, 19, State::NeedCoins},
      {"locked, whatever one has", true, 5, 100, State::Locked},
  };
  const engine::Engine engine;  // frees what has ended
  TestServices services;
  TestGameData& data = services.Add<IDynamicGameData, TestGameData>();
  for (const auto& [what, isLocked, tokens, coins, expected] : cases) {
    // A fresh user for each row, so nothing carries over from the row before.
    data.User = std::make_shared<UserData>();
    data.User->coins = coins;
    data.User->inventory.boosters = {{.Type = "Gunner", .Quantity = tokens, .IsLocked = isLocked}};
    // At a price of 20, the rows with 20 and 19 coins stand on either side of the limit.
    const BoosterConfig config{.CostCoins = 20, .Type = "Gunner"};
    EXPECT_EQ(PlayButton::FindState(BoosterType::Gunner, tokens, config), expected) << what;
  }
}

}  // namespace
}  // namespace client
