/*
 * Plays the game data service for tests. A test fills the public fields, and the getters hand
 * those same objects to the code under test. The requests to the backend have empty bodies: they
 * change no state here and call neither onResult nor onFailure, so code that waits for an answer
 * doesn't get one. Beyond the fields, the constructor prepares just one thing, a login that has
 * already succeeded.
 */
#pragma once

#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

// Game data as a test wants it: what isn't set is none, and nothing that it is asked to do happens.
struct TestGameData : BaseDynamicGameDataProvider {
  std::shared_ptr<client::UserData> User;
  std::shared_ptr<Models::GameConfig> Config;
  std::shared_ptr<client::PurchaseStats> Purchases;
  // Two separate sets: Params answers AnalyticsParams and UserParams answers AnalyticsUserParams.
  std::shared_ptr<BackendParameters> Params, UserParams;
  std::shared_ptr<LegacyModulesData> Modules;
  std::optional<UserAvatar> Avatar;

  explicit TestGameData(client::AppRunType run = client::AppRunType::Normal)
      : BaseDynamicGameDataProvider(run) {
    // loginState is inherited, so it can't stand in the initializer list. It has to be set here
    // because Login below does nothing and would leave the base's own value.
    loginState = client::LoginState::LoggedIn;
  }

  std::shared_ptr<client::UserData> UserData() const override { return User; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return Config; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override { return Purchases; }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return Params; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override {
    return UserParams;
  }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return Modules; }
  // Unlike SetLegacyModules, which drops its argument, this one keeps what it is given, and a
  // later ModulesData returns it.
  void SetModulesData(std::shared_ptr<LegacyModulesData> data) override {
    Modules = std::move(data);
  }
  // Points into the optional itself, so the pointer is good until the test resets Avatar or this
  // object goes away.
  const UserAvatar* GetCurrentAvatar() const override { return Avatar ? &*Avatar : nullptr; }

  void SetLegacyModules(std::shared_ptr<LegacyModulesData>) override {}
  void UpdatePlayerProfile(ProfileData, Callback<bool>) override {}
  void PurchaseBoosterWithCoins(BoosterType, Callback<>, Callback<>) override {}
  void GetLeaderboard(Callback<const LeaderboardData&>, Callback<>) override {}
  void GetLeaderboardAllTime(Callback<const LeaderboardData&>, Callback<>) override {}
  void GetStoreOffers(Callback<const StoreData&>, Callback<>) override {}
  void QueueMessage(const std::string&) override {}
  void ReadMessage(const std::string&, Callback<>, Callback<>) override {}
  void RedeemCode(const std::string&, const std::string&, Callback<>, Callback<>) override {}
  void Login(const std::string&) override {}
  void Logout() override {}
  void AttemptSilentLogin() override {}
  void DeleteAccount(Callback<>, Callback<>) override {}
  void GetTrophyRoad(Callback<>) override {}
  // There are two overloads, one taking strings and one taking rewards; the second is also the one
  // that IGameDataProvider asks for.
  void ClaimRewards(std::vector<std::string>, Callback<const std::vector<Claimable>&>,
                    Callback<>) override {}
  void ClaimRewards(const std::vector<Claimable>&, Callback<const std::vector<Claimable>&>,
                    Callback<>) override {}
  void RestartTutorial() override {}
  void CompleteTutorial() override {}
  void SetCoins(int32_t, Callback<>, Callback<>) override {}
  void AddStars(int32_t, Callback<>, Callback<>) override {}
  void AddTrophies(int32_t, Callback<>, Callback<>) override {}
  void SetUserAsDev(bool, Callback<>, Callback<>) override {}
  void UpgradeBooster(BoosterType, Callback<>, Callback<>) override {}
  bool IsUserOverride() const override { return false; }
  std::string GetUserOverride() const override { return {}; }
  void ReportGameEnd(const GameOverReportData&, Callback<const GameOverResponseData&>,
                     Callback<>) override {}
  void ReportGameStart(const Models::GameStartData&, Callback<bool>, Callback<>) override {}
  void CollectCoins(Callback<int32_t>, Callback<>) override {}
  void CollectRewards(Callback<const CollectChestRewardsResponse&>, Callback<>) override {}
  void CollectAdRewards(Callback<const CollectAdRewardsResponse&>, Callback<>) override {}
};

}  // namespace client
