/*
 * Serves the game data of one signed-in player from memory. The constructor fills the records and
 * Activate adds the trophy road, without which ClaimRewards refuses. Calls then read or change the
 * shared `userData` and `modulesData`, raise the matching EventBus events and answer through the
 * callbacks. Some answer before they return, others go through `after` and come later.
 * DeleteAccount drops `userData`, so the code that uses it tests for null first.
 */
#include "client/online/game_data/fake_dynamic_game_data_provider.h"

#include <algorithm>

#include "base/log.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/match_views.h"
#include "client/online/game_data/fake_leaderboards_data.h"
#include "client/online/game_data/fake_trophy_road.h"
#include "client/startup/i_app_services.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "simulation/play/match_setup.h"

namespace client {
namespace {

// Each id is also the second value of its avatar entry. MakeUser wears "Bomb1", so that one must
// stay in the list.
constexpr const char* AvatarIds[] = {"Bomb1",   "Rocket1", "Joker1", "Stone1",
                                     "Anchor1", "Spike1",  "Bee1",   "Star1"};

// What the player has, and what each costs. All others are there for bots.
struct OwnedBooster {
  BoosterType Type;
  int32_t CostCoins;
};
// The order matters: MakeUser hands out one token more for each row, so Exploder has 1, Piercer 2,
// BouncingBooster 3 and BubblesChanger 4.
constexpr OwnedBooster OwnedBoosters[] = {{BoosterType::Exploder, 10},
                                          {BoosterType::Piercer, 20},
                                          {BoosterType::BouncingBooster, 30},
                                          {BoosterType::BubblesChanger, 40}};

// As the match's data have it.
BoosterConfig ConfigOf(BoosterType type, int32_t cost) {
  // The values are not written down here but read from a player that the simulation sets up with
  // this booster, so they follow the match assets when those change.
  const auto assets = MatchAssets();
  // The assets must hold a simulation::GameConfig named "score", since SetUpPlayer takes the mode
  // by reference.
  const auto* mode = dynamic_cast<const simulation::GameConfig*>(assets->FindByName("score"));
  const simulation::RuntimePlayer player =
      simulation::SetUpPlayer(*assets, *mode, {.Booster = type});
  BoosterConfig config;
  config.CostCoins = cost;
  config.Type = base::NameOf(type);
  // The cast is spelled out because brace initialisation rejects a narrowing conversion.
  config.Behaviour = {player.AllowAutoload, player.AllowUseAsLastMoveInTurn, player.AutoLaunch,
                      static_cast<uint16_t>(player.BubblesToFullyCharge)};
  config.AIConfig = ToString(player.BoosterAIConfigGuid);
  // Levels are keyed by their number as text. Level 1 is the sole entry, which fits the
  // MaximumLevel and LegacyLevel of 1 in MakeGameConfig.
  config.PowerPerLevel["1"] = {.Level = 1, .Health = 1000, .Attack = 100, .UltimateLevel = 1};
  return config;
}

std::shared_ptr<Models::GameConfig> MakeGameConfig() {
  auto config = std::make_shared<Models::GameConfig>();
  config->User.SkipTutorial = true;
  for (const auto& [type, cost] : OwnedBoosters) config->Boosters.push_back(ConfigOf(type, cost));
  // These three cost 0 and are not in the player's inventory, so a match can use them while
  // PurchaseBoosterWithCoins refuses them.
  for (const BoosterType type :
       {BoosterType::Gunner, BoosterType::DadorovArarezez, BoosterType::Engineer})
    config->Boosters.push_back(ConfigOf(type, 0));
  config->Matchmaking = {.MatchmakingBackoffDelayMS = 5000,
                         .InitialMMRRange = 100,
                         .MatchmakingBackoffMMRRangeIncrease = 50};
  // Both levels must have an entry in PowerPerLevel, and ConfigOf writes "1" alone.
  config->StarLevels.emplace(StarLevels{.MaximumLevel = 1, .LegacyLevel = 1});
  return config;
}

std::shared_ptr<UserData> MakeUser() {
  auto user = std::make_shared<UserData>();
  user->isDev = true;
  // Set to now, so the first free coins need no waiting. CollectCoins moves it on.
  user->NextCollectCoinsTime = Time::Utc();
  user->MatchMakingRating = 0.5f;
  user->elo = 321;
  user->coins = 10000;
  user->displayName = "Test User";
  // Both fields hold the same avatar id. UpdatePlayerProfile also sets them together.
  user->ProfileImage = user->AvatarId = "Bomb1";
  user->TitleId = "Title1";
  int32_t quantity = 0;
  for (const auto& [type, cost] : OwnedBoosters)
    user->inventory.boosters.push_back({.Type = base::NameOf(type), .Quantity = ++quantity});
  // The constructor also lists "Title3", which leaves one title that the player does not own.
  user->inventory.titles = {"Title1", "Title2"};
  return user;
}

// The reward takes the booster as a plain number, hence the cast.
std::shared_ptr<Reward> PiercerTokens(int32_t quantity) {
  return std::make_shared<BoosterInventoryReward>(static_cast<int32_t>(BoosterType::Piercer),
                                                  quantity);
}

StoreData MakeStore() {
  // Deals differ in icon, price and availability alone. Each one holds 100 trophies and 5 Piercer
  // tokens.
  const auto deal = [](const char* icon, const char* price, bool isAvailable) {
    StoreItem item;
    item.Price = price;
    item.Icon = icon;
    item.Available = isAvailable;
    item.DisplayType = StoreItemDisplayType::Deal;
    item.Reward.Rewards = {std::make_shared<Reward>(RewardType::Trophies, 100), PiercerTokens(5)};
    return item;
  };
  StoreItem video, chest;
  video.DisplayType = StoreItemDisplayType::Video;
  chest.DisplayType = StoreItemDisplayType::Chest;
  StoreSection coinPacks{.Section = "Coin Packs"};
  for (const char* icon : {"Pack1", "Pack2", "Pack3", "Pack4", "Pack6"}) {
    StoreItem item;
    item.Price = "$9.99";
    item.Icon = icon;
    item.DisplayType = StoreItemDisplayType::Coins;
    item.Reward.Rewards = {std::make_shared<CoinsReward>(100)};
    coinPacks.Items.push_back(item);
  }
  // One deal is available and the other is not, so both states can be seen. The timer counts from
  // the moment this runs, which is the construction of the provider, and is not renewed by
  // GetStoreOffers.
  return {{{.Section = "Deals",
            .Timer = Time::Utc() + 25'200'000,
            .Items = {deal("Gizmo1", "$1.99", true), deal("Smash1", "$9.99", false)}},
           {.Section = "Freebies", .Items = {video, chest}},
           coinPacks}};
}

}  // namespace

using Fake = FakeDynamicGameDataProvider;

// `host` is kept by reference for the delays. After this `modulesData` exists but has no trophy
// road yet. The login state is set without an event; AttemptSilentLogin is what announces it.
Fake::FakeDynamicGameDataProvider(IModulesService&, Component& host)
    : context(host), storeData(MakeStore()) {
  userData = MakeUser();
  gameConfig = MakeGameConfig();
  modulesData = std::make_shared<LegacyModulesData>();
  for (const char* id : AvatarIds) avatars.push_back({id, id});
  titles = {{"Title1", "Title ONE"}, {"Title2", "Title TWO :0"}, {"Title3", "Title Three"}};
  purchaseStats = std::make_shared<client::PurchaseStats>(1, 1, 1, 1);
  loginState = client::LoginState::LoggedIn;
}

void Fake::Activate() {
  // Puts a new road into the existing `modulesData` and raises no event, so whoever read the old
  // road must ask again. False leaves the previous seasons without a claimable.
  modulesData->TrophyRoad = TrophyRoadTest::GetRandomTrophyRoad(false);
  TrophyRoadStateProtocol& road = *modulesData->TrophyRoad;
  // The generated road already has matchmaking and an active season. The two tests keep the lines
  // after them valid if the generator leaves one out.
  if (!road.Matchmaking) road.Matchmaking.emplace();
  road.Matchmaking->MapId = TrophyRoadTest::MapId;
  road.Matchmaking->BotKey = "easy";
  if (!road.ActiveSeason) road.ActiveSeason.emplace();
  // emplace() makes a fresh league in place of one that may be there, then gives it the starter
  // id.
  road.ActiveSeason->League.emplace().Id = LeagueID::Starter;
}

// The delay is tied to `context`, not to this object. Many actions capture `this`, so the provider
// must outlive those still waiting.
void Fake::after(float seconds, std::function<void()> action) {
  GenericExtensions::Delay(context, seconds, std::move(action));
}

// --- The account

void Fake::AttemptSilentLogin() { EventBus::LoginStateChange.Raise(loginState); }

// After the account was deleted the app must begin anew, as with a backend.
void Fake::Logout() {
  // With a user still there this does nothing. The record becomes null in DeleteAccount alone.
  if (!userData) ServiceLocator::AppServices().RestartApp();
}

// The record goes before `onResult` runs, so a Logout called from that callback finds no user and
// restarts the app. Others who hold the shared pointer keep their user alive.
void Fake::DeleteAccount(Callback<> onResult, Callback<>) {
  userData = nullptr;
  if (onResult) onResult();
}

void Fake::RestartTutorial() { LocalStorage::SetSkipTutorial(false); }

// Either all the sent values are taken or none, one second later. The arguments are moved into the
// action because they must outlast this call.
void Fake::UpdatePlayerProfile(ProfileData profileData, Callback<bool> onResult) {
  after(1, [this, profileData = std::move(profileData), onResult = std::move(onResult)] {
    // Tells three cases apart: a null pointer for a key that was not sent, a pointer to an empty
    // optional for one sent without a value, and a pointer to a value.
    const auto valueOf = [&](const char* key) {
      const auto found = profileData.find(key);
      return found == profileData.end() ? nullptr : &found->second;
    };
    const auto* name = valueOf(ProfileKey::DisplayName);
    // A missing or empty name becomes "" here, which passes the test below and so does not block a
    // change of avatar or title alone.
    std::string lower = name ? name->value_or("") : "";
    // The parameter is unsigned char because tolower is undefined for negative values, which a
    // plain char can give for bytes outside ASCII.
    std::ranges::transform(lower, lower.begin(), [](unsigned char c) { return std::tolower(c); });
    // The name "fail" in any case plays a refused request. It is tested before anything is
    // written, so {"FAIL", avatar "Bee1"} leaves the avatar as it was.
    const bool isGood = userData && lower != "fail";
    if (isGood) {
      if (name && *name) userData->displayName = **name;
      if (const auto* avatar = valueOf(ProfileKey::Avatar); avatar && *avatar)
        userData->ProfileImage = userData->AvatarId = **avatar;
      // Unlike name and avatar, a title sent without a value clears the current one.
      if (const auto* title = valueOf(ProfileKey::Title)) userData->TitleId = title->value_or("");
      EventBus::UserDataUpdated.Raise(userData);
    }
    if (onResult) onResult(isGood);
  });
}

// --- Boosters and rewards

void Fake::PurchaseBoosterWithCoins(BoosterType type, Callback<> onResult, Callback<> onFailure) {
  const std::string name = base::NameOf(type);
  const BoosterConfig* config = GetBoosterConfig(type);
  // Without a user there is no inventory to search, so a placeholder iterator fills the other
  // branch. It is never compared, because the test below checks `userData` first.
  const auto owned =
      userData ? std::ranges::find(userData->inventory.boosters, name, &BoosterInventoryState::Type)
               : std::vector<BoosterInventoryState>::iterator();
  // Having a config is not enough: the booster must also be in the inventory. Gunner has a config
  // but no entry there, so it is refused.
  if (!userData || !config || owned == userData->inventory.boosters.end()) return refuse(onFailure);
  // `owned` points into the user's record, so the event below carries the new count. Buying one
  // Piercer at the start takes its tokens from 2 to 3 and the coins from 10000 to 9980.
  ++owned->Quantity;
  userData->coins -= config->CostCoins;
  EventBus::UserDataEvents::BoosterDataUpdated.Raise(*owned);
  EventBus::UserDataEvents::CoinsUpdated.Raise(userData->coins);
  if (onResult) onResult();
}

// Reports success at once and changes no record.
void Fake::UpgradeBooster(BoosterType, Callback<> onResult, Callback<>) {
  if (onResult) onResult();
}

// `rewards` does not choose what is claimed: each collectable milestone becomes collected, and the
// same list is handed back.
void Fake::ClaimRewards(const std::vector<Claimable>& rewards,
                        Callback<const std::vector<Claimable>&> onResult, Callback<> onFailure) {
  if (!modulesData->TrophyRoad) return refuse(onFailure);
  // The change is made on a copy, so whoever still holds the former modules sees them unchanged.
  auto claimed = std::make_shared<LegacyModulesData>();
  // Clone() hands back a more general type. The cast to a reference throws std::bad_cast if the
  // copy is not a trophy road.
  claimed->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>(
      dynamic_cast<TrophyRoadStateProtocol&>(*modulesData->TrophyRoad->Clone()));
  if (claimed->TrophyRoad->RewardTrack)
    for (MilestoneModel& milestone : claimed->TrophyRoad->RewardTrack->Milestones)
      if (milestone.StateType == MilestoneStatus::Collectable)
        milestone.StateType = MilestoneStatus::Collected;
  // Runs after the states were changed and before anyone can see the copy.
  claimed->TrophyRoad->Init();
  modulesData = claimed;
  // The new record is already in place while the event and the answer wait a second. Capturing
  // `claimed` makes the event carry this very road even if another replaces it meanwhile.
  after(1, [claimed, rewards, onResult = std::move(onResult)] {
    EventBus::ModulesUpdated.Raise(claimed);
    if (onResult) onResult(rewards);
  });
}

// --- Boards and store

void Fake::GetLeaderboard(Callback<const LeaderboardData&> onResult, Callback<>) {
  // The board is built once and shared, so repeated calls show the same players.
  after(0.5f, [onResult = std::move(onResult)] {
    if (onResult) onResult({{FakeLeaderboardsData::TrophyRoadLeaderboardWeekly()}});
  });
}
void Fake::GetLeaderboardAllTime(Callback<const LeaderboardData&> onResult, Callback<>) {
  after(0.5f, [onResult = std::move(onResult)] {
    if (onResult) onResult({{FakeLeaderboardsData::TrophyRoadLeaderboardAllTime()}});
  });
}
void Fake::GetStoreOffers(Callback<const StoreData&> onResult, Callback<>) {
  // `storeData` is read when the delay ends and handed over by reference, without a copy.
  after(1, [this, onResult = std::move(onResult)] {
    if (onResult) onResult(storeData);
  });
}

// --- Free coins and chests

int32_t Fake::collectCoins() {
  // The amount is returned even without a user; it is then added to nothing.
  const int32_t found = Random::Int(10, 9999);
  if (userData) userData->coins += found;
  return found;
}

void Fake::CollectCoins(Callback<int32_t> onResult, Callback<>) {
  after(1, [this, onResult = std::move(onResult)] {
    const int32_t found = collectCoins();
    // Counted from the moment of the answer, not of the call.
    if (userData) userData->NextCollectCoinsTime = Time::Utc() + 5000;
    if (onResult) onResult(found);
  });
}

// Draws coins like CollectCoins but leaves NextCollectCoinsTime alone. The balance is read after
// adding: 10000 and a find of 500 give 10500. Without a user it equals the find.
void Fake::CollectAdRewards(Callback<const CollectAdRewardsResponse&> onResult, Callback<>) {
  after(1, [this, onResult = std::move(onResult)] {
    const int32_t found = collectCoins();
    if (onResult)
      onResult({.CoinsBalance = userData ? userData->coins : found, .CoinsCollected = found});
  });
}

void Fake::CollectRewards(Callback<const CollectChestRewardsResponse&> onResult, Callback<>) {
  after(1, [this, onResult = std::move(onResult)] {
    CollectChestRewardsResponse answer;
    // The answer gets a copy, so a receiver that edits it does not touch the record here.
    if (userData) answer.UserData = *userData;
    Claimable& content = answer.Claimable.emplace();
    for (const BoosterType type : {BoosterType::BouncingBooster, BoosterType::Exploder,
                                   BoosterType::BubblesChanger, BoosterType::Piercer})
      content.Rewards.push_back(
          std::make_shared<BoosterInventoryReward>(static_cast<int32_t>(type), 10));
    if (onResult) onResult(answer);
  });
}

// --- Matches

void Fake::ReportGameStart(const Models::GameStartData&, Callback<bool> onResult, Callback<>) {
  if (onResult) onResult(true);
}

// Answers before it returns. Trophies and stars are only reported; coins are also added to the
// user.
void Fake::ReportGameEnd(const GameOverReportData& report,
                         Callback<const GameOverResponseData&> onResult, Callback<>) {
  GameOverResponseData answer;
  answer.resolution = report.resolution;
  switch (report.resolution) {
    case GameOverResolutionType::Defeat:
      answer.rewards = {{RewardType::Coins, 5}, {RewardType::Trophies, -20}};
      break;
    case GameOverResolutionType::Draw:
      // There is no coins entry here, and GetRewardValue then gives 0, so a draw leaves the
      // balance as it was.
      answer.rewards = {{RewardType::Trophies, 0}};
      break;
    case GameOverResolutionType::Victory:
      answer.rewards = {
          {RewardType::Trophies, 20}, {RewardType::Coins, 30}, {RewardType::Stars, 7}};
      break;
    default:
      // Thrown before the user is touched, so an unexpected resolution changes nothing and no
      // callback runs.
      throw base::Error("No match ends as " + base::NameOf(report.resolution));
  }
  if (userData) {
    userData->coins += answer.GetRewardValue(RewardType::Coins);
    // Raised before `onResult`, and also when no coins were added.
    EventBus::UserDataUpdated.Raise(userData);
  }
  if (onResult) onResult(answer);
}

// --- For developers

void Fake::SetCoins(int32_t amount, Callback<>, Callback<>) {
  // Sets the balance rather than adding to it. Neither callback runs, with or without a user; a
  // change is known by the event alone.
  if (!userData) return;
  userData->coins = amount;
  EventBus::UserDataUpdated.Raise(userData);
}

void Fake::SetUserAsDev(bool, Callback<>, Callback<> onFailure) {
  base::Log::Write(base::LogKind::Error,
                   "Setting user as dev is not supported in the fake data provider");
  refuse(onFailure);
}

}  // namespace client
