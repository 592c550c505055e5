#include "client/online/game_data/fake_dynamic_game_data_provider.h"

#include "client/core/services/not_built.h"
#include "engine/time/clock.h"

namespace client {

FakeDynamicGameDataProvider::FakeDynamicGameDataProvider(IModulesService&, Component&)
    : userData(std::make_shared<client::UserData>()),
      gameConfig(std::make_shared<Models::GameConfig>()),
      purchaseStats(std::make_shared<client::PurchaseStats>(1, 1, 1, 1)) {
  userData->isDev = true;
  userData->NextCollectCoinsTime = Time::Utc();
  userData->MatchMakingRating = 0.5f;
  userData->elo = 321;
  userData->coins = 10000;
  userData->displayName = "Test User";
  userData->ProfileImage = userData->AvatarId = "Bomb1";
  userData->TitleId = "Title1";
  userData->inventory.titles = {"Title1", "Title2"};
  gameConfig->User.SkipTutorial = true;
  int count = 0;
  for (const char* type : {"Exploder", "Piercer", "BouncingBooster", "BubblesChanger"}) {
    ++count;
    userData->inventory.boosters.push_back({.Type = type, .Quantity = count});
    gameConfig->Boosters.push_back({.CostCoins = 10 * count, .Type = type});
  }
}

void FakeDynamicGameDataProvider::SetUserAsDev(bool, Callback<>, Callback<>) {
  NotBuiltYet("FakeDynamicGameDataProvider.SetUserAsDev");
}

}  // namespace client
