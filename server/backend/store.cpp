// The store: its catalogue, and what it gives away. Nothing is sold for money here.
#include <algorithm>

#include "protocol/account_calls.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

constexpr const char* Origin = "Store";

// Starts the count afresh when the last counted day isn't today. With 4 videos on day 100, the
// first call on day 101 makes it 0, and later calls that day leave it alone. It has to run before
// anything reads VideosToday or VideoDay.
void CountVideos(const Call& call, Account& account) {
  if (account.VideoDay != call.Now / Day) account.VideosToday = 0;
  account.VideoDay = call.Now / Day;
}

}  // namespace

base::Json GetStore(const Call& call) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    CountVideos(call, account);
    const Content::StoreEntries& store = call.Content().Store;
    StoreData data;
    for (const Content::StoreSectionEntry& entry : store.Sections) {
      StoreSection section{.Section = entry.Section, .Order = entry.Order};
      for (const Content::StoreItemEntry& itemEntry : entry.Items) {
        StoreItem item = itemEntry;
        item.ShopId = entry.Section;
        item.Reward.Rewards = itemEntry.Grants.Rewards();
        item.Available = true;
        if (item.DisplayType == StoreItemDisplayType::Chest) {
          item.Charges = account.User.ChestCharges;
          item.MaxCharges = store.Chest.MaxCharges;
          item.NextCharge = account.User.NextChestCharge;
          item.ChargeInterval = store.Chest.ChargeInterval;
        }
        // Nought means a video can be watched now. Otherwise it is the start of the next day: with
        // VideoDay at 100 that is 101 * Day, from which CountVideos starts afresh.
        if (item.DisplayType == StoreItemDisplayType::Video)
          item.NextCollect =
              account.VideosToday < store.VideosADay ? 0 : (account.VideoDay + 1) * Day;
        section.Items.push_back(std::move(item));
      }
      data.Shops.push_back(std::move(section));
    }
    return ProtocolDeserializer::ToJson(data);
  });
}

base::Json CollectChest(const Call& call) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    const Content::ChestRules& rules = call.Content().Store.Chest;
    UserData& user = account.User;
    if (user.ChestCharges <= 0) throw Refusal("The chest is still filling up");
    // At full charges its clock stands.
    if (user.ChestCharges >= rules.MaxCharges)
      user.NextChestCharge = call.Now + rules.ChargeInterval;
    // Comes after the test above, which needs the count from before. With MaxCharges at 3, going
    // from 3 to 2 starts a new interval, while going from 2 to 1 leaves the running one, so
    // opening a chest doesn't put off the next charge.
    --user.ChestCharges;

    Grant content;
    // The 1 lets MostCoins itself come up: from 10 to 20 there are 11 outcomes, 0 to 10 on top of
    // LeastCoins.
    content.Coins =
        rules.LeastCoins + RandomBelow(call.World.Chance, rules.MostCoins - rules.LeastCoins + 1);
    std::vector<BoosterType> unlocked;
    for (const Content::BoosterEntry& entry : call.Content().Boosters)
      if (!InventoryOf(account, entry.Booster).IsLocked) unlocked.push_back(entry.Booster);
    // A drawn entry leaves the list, so it can't be drawn again. Where fewer are unlocked than
    // rules.Boosters asks for, the loop ends early; with none, the chest holds coins alone.
    for (int32_t i = 0; i < rules.Boosters && !unlocked.empty(); ++i) {
      const auto chosen =
          unlocked.begin() + RandomBelow(call.World.Chance, static_cast<int32_t>(unlocked.size()));
      content.Tokens[*chosen] = rules.TokensEach;
      unlocked.erase(chosen);
    }
    CollectChestRewardsResponse answer;
    answer.Claimable = {"chest", Origin, content.Rewards()};
    Give(account, answer.Claimable->Rewards);
    // Read after Give, so that what it changed in account.User is in the answer.
    answer.UserData = user;
    answer.NextCharge = user.NextChestCharge;
    answer.ChargeInterval = rules.ChargeInterval;
    answer.Charges = user.ChestCharges;
    answer.MaxCharges = rules.MaxCharges;
    return ProtocolDeserializer::ToJson(answer);
  });
}

base::Json CollectCoins(const Call& call) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    const Content::FreeCoinRules& rules = call.Content().Store.FreeCoins;
    UserData& user = account.User;
    if (call.Now < user.NextCollectCoinsTime) throw Refusal("Come back a little later");
    user.coins += rules.Coins;
    // Counts from this call, not from when the coins were due: with an interval of 600, due at
    // 1000 and fetched at 5000, the next ones come at 5600. Missed rounds don't add up.
    user.NextCollectCoinsTime = call.Now + rules.Interval;
    return ProtocolDeserializer::ToJson(
        CollectCoinsResponse{user.coins, rules.Coins, user.NextCollectCoinsTime});
  });
}

base::Json CollectAdRewards(const Call& call) {
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    // Has to come before the limit is tested, or yesterday's full count would refuse today's first
    // video.
    CountVideos(call, account);
    const Content::StoreEntries& store = call.Content().Store;
    const Content::StoreItemEntry* video = nullptr;
    // Doesn't stop at the first match, so the last video item in the catalogue sets the coins.
    for (const Content::StoreSectionEntry& section : store.Sections)
      for (const Content::StoreItemEntry& item : section.Items)
        if (item.DisplayType == StoreItemDisplayType::Video) video = &item;
    if (!video) throw Refusal("There is no video today");
    if (account.VideosToday >= store.VideosADay) throw Refusal("That was the last video for today");
    ++account.VideosToday;
    account.User.coins += video->CoinsAmount;
    return ProtocolDeserializer::ToJson(
        CollectAdRewardsResponse{.CoinsBalance = account.User.coins,
                                 .CoinsCollected = video->CoinsAmount,
                                 .CollectAmount = account.VideosToday,
                                 .MaxCollects = store.VideosADay,
                                 .Origin = Origin});
  });
}

}  // namespace server
