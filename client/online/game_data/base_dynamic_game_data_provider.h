// Holds the game data and answers what is asked about it. Where it comes from, and what is done with
// it, is up to the providers.
#pragma once

#include "client/core/main/app_run_type.h"
#include "client/online/game_data/i_collect_ad_coins_provider.h"
#include "client/online/game_data/i_collect_chest_rewards_provider.h"
#include "client/online/game_data/i_collect_coins_provider.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/game_data/i_game_data_provider.h"

namespace client {

class BaseDynamicGameDataProvider : public IDynamicGameData,
                                    public IGameDataProvider,
                                    public ICollectCoinsProvider,
                                    public ICollectChestRewardsProvider,
                                    public ICollectAdCoinsProvider {
 public:
  void Activate() override {}

  std::shared_ptr<client::UserData> UserData() const override { return {}; }
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return {}; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override { return {}; }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override { return {}; }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override { return {}; }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return {}; }
  void SetModulesData(std::shared_ptr<LegacyModulesData>) override {}
  client::LoginState LoginState() const override { return client::LoginState::Uninitialized; }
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
  void ReportGameEnd(const GameOverReportData&, Callback<const protocol::GameOverResponseData&>,
                     Callback<>) override {}
  void ReportGameStart(const protocol::Models::GameStartData&, Callback<bool>,
                       Callback<>) override {}
  void CollectCoins(Callback<int32_t>, Callback<>) override {}
  void CollectRewards(Callback<const protocol::CollectChestRewardsResponse&>, Callback<>) override {
  }
  void CollectAdRewards(Callback<const protocol::CollectAdRewardsResponse&>, Callback<>) override {}

  bool GetTutorialComplete() const override;
  const BoosterInventoryState* GetBoosterInventoryState(const std::string& type) const override;
  const BoosterInventoryState* GetBoosterInventoryState(BoosterType type) const override;
  const BoosterConfig* GetBoosterConfig(const std::string& type) const;
  const BoosterConfig* GetBoosterConfig(BoosterType type) const override;
  std::span<const BoosterConfig> GetBoosterConfigs() const override;
  const StoreItem* GetBoosterStoreItem(const BoosterConfig& boosterConfig) const override;
  const UserAvatar* GetCurrentAvatar() const override;
  const UserAvatar* GetRandomUserAvatar() const override;
  const UserAvatar* GetAvatarByID(const std::string& id) const override;
  const UserTitle* GetRandomUserTitle() const override;
  const UserTitle* GetTitleByID(const std::string& id) const override;
  std::span<const UserTitle> GetAllTitles() const override;
  const UserTitle* GetCurrentTitle() const override;
  const UserBadge* GetBadgeByID(const std::string& id) const override;
  std::string GetCurrentArena() const override;
  int32_t GetMaxBoosterLevel() const override;
  bool CanUpgradeBooster(const std::string& type) const override;
  const BoosterLevelProgression* GetBoosterLevelProgression(const std::string& id) const override;
  const protocol::Models::BoosterPowerConfig* GetBoosterPowerConfigByLevel(
      BoosterType boosterType, int32_t level) const override;
  int32_t GetBoosterCurrentLevel(const std::string& type) const override;
  int32_t GetBoosterCurrentLevel(BoosterType type) const override;
  int32_t GetBoosterHealth(const std::string& type) const override;
  int32_t GetBoosterHealth(BoosterType type) const override;
  int32_t GetBoosterAttack(const std::string& type) const override;
  int32_t GetBoosterAttack(BoosterType type) const override;
  int32_t GetBoosterUltimateLevel(const std::string& type) const override;
  int32_t GetBoosterUltimateLevel(BoosterType type) const override;
  bool IsBoosterLocked(const std::string& type) const override;
  bool IsBoosterLocked(BoosterType type) const override;
  bool UseStarLevels() const override;
};

}  // namespace client
