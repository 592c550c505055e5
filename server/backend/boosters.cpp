// Buying tokens, each good for one match, and upgrading boosters.
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

// Throws before anything is taken. Exactly enough is enough: 50 coins pay a price of 50 and leave
// 0.
void Pay(Account& account, int32_t coins) {
  if (account.User.coins < coins) throw Refusal("Not enough coins");
  account.User.coins -= coins;
}

}  // namespace

base::Json PurchaseBooster(const Call& call) {
  const BoosterType type = call.Booster();
  return call.ChangeUser([&](Account& account) {
    BoosterInventoryState& booster = InventoryOf(account, type);
    if (booster.IsLocked) throw Refusal("This character is still locked");
    // FindBooster can't give null here, as the content is refused at the start unless every
    // booster stands in it once. Paying comes before the token is added, so a refusal adds none.
    Pay(account, call.Content().FindBooster(type)->CostCoins);
    ++booster.Quantity;
  });
}

base::Json UpgradeBooster(const Call& call) {
  const BoosterType type = call.Booster();
  return call.ChangeUser([&](Account& account) {
    BoosterInventoryState& booster = InventoryOf(account, type);
    const auto& levels = call.Content().StarLevels.Levels;
    if (booster.Level >= static_cast<int32_t>(levels.size()))
      throw Refusal("This is the highest level");
    // Levels count from 1 and rows from 0: at level 1 the first row says what leaving it takes.
    // The last level has been refused above.
    const BoosterLevelProgression& level = levels.at(static_cast<size_t>(booster.Level - 1));
    if (booster.Experience != level.ExpTarget) throw Refusal("Not enough stars yet");
    Pay(account, level.UpgradeCost);
    ++booster.Level;
    booster.Experience = 0;
  });
}

}  // namespace server
