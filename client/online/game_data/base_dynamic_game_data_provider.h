// Holds the game data and answers what is asked about it. Where it comes from, and what is done with
// it, is up to the providers.
#pragma once

#include "client/core/services/app_run_type.h"
#include "client/online/game_data/i_collect_ad_coins_provider.h"
#include "client/online/game_data/i_collect_chest_rewards_provider.h"
#include "client/online/game_data/i_collect_coins_provider.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/game_data/i_game_data_provider.h"

namespace client {

// The fields are filled by derived classes, and the operations here only read them, apart from
// SetModulesData. Until something is stored, the pointers are null and the lists empty, and
// callers have to expect that.
class BaseDynamicGameDataProvider : public IDynamicGameData,
                                    public IGameDataProvider,
                                    public ICollectCoinsProvider,
                                    public ICollectChestRewardsProvider,
                                    public ICollectAdCoinsProvider {
 public:
  // Nothing to start by default; a provider that needs a start overrides it.
  void Activate() override {}

  // Several operations share their name with a type, which hides the type inside the class. That
  // is why the types are written with client:: in front here. The account is handed out
  // changeable, so a change through this pointer is seen by all who hold it.
  std::shared_ptr<client::UserData> UserData() const override { return userData; }
  // Read-only for callers. Someone who keeps the pointer keeps that config, even after a later
  // login has stored another.
  std::shared_ptr<const Models::GameConfig> GameConfig() const override { return gameConfig; }
  std::shared_ptr<const client::PurchaseStats> PurchaseStats() const override {
    return purchaseStats;
  }
  std::shared_ptr<const BackendParameters> AnalyticsParams() const override {
    return analyticsParams;
  }
  std::shared_ptr<const BackendParameters> AnalyticsUserParams() const override {
    return analyticsUserParams;
  }
  std::shared_ptr<LegacyModulesData> ModulesData() const override { return modulesData; }
  // Replaces the pointer and tells nobody; null is accepted and removes the data.
  void SetModulesData(std::shared_ptr<LegacyModulesData> data) override {
    modulesData = std::move(data);
  }
  client::LoginState LoginState() const override { return loginState; }
  // These are views, not copies: they no longer hold once a provider stores a new list, so they
  // shouldn't be kept across a login.
  std::span<const UserAvatar> Avatars() const { return avatars; }
  std::span<const UserTitle> Titles() const { return titles; }
  std::span<const UserBadge> Badges() const { return badges; }
  // Empty if there is no booster section, in which case GetBoosterStoreItem finds nothing.
  const std::optional<StoreSection>& BoosterShop() const { return boosterShop; }
  client::AppRunType AppRunType() const { return appRunType; }

  bool GetTutorialComplete() const override;
  // The pointer leads into the current account. It shouldn't be kept, because an answer may
  // replace the account or its list of boosters.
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
  std::span<const UserTitle> GetAllTitles() const override { return titles; }
  const UserTitle* GetCurrentTitle() const override;
  const UserBadge* GetBadgeByID(const std::string& id) const override;
  std::string GetCurrentArena() const override;
  int32_t GetMaxBoosterLevel() const override;
  bool CanUpgradeBooster(const std::string& type) const override;
  const BoosterLevelProgression* GetBoosterLevelProgression(const std::string& id) const override;
  // Takes any level, not only the current one, so it can also serve to compare a level with the
  // next. Null if that level has no entry.
  const Models::BoosterPowerConfig* GetBoosterPowerConfigByLevel(BoosterType boosterType,
                                                                 int32_t level) const override;
  int32_t GetBoosterCurrentLevel(const std::string& type) const override;
  int32_t GetBoosterCurrentLevel(BoosterType type) const override;
  // Health, attack and ultimate level follow GetBoosterCurrentLevel, so they change with the kind
  // of run as well as with the booster's own level.
  int32_t GetBoosterHealth(const std::string& type) const override;
  int32_t GetBoosterHealth(BoosterType type) const override;
  int32_t GetBoosterAttack(const std::string& type) const override;
  int32_t GetBoosterAttack(BoosterType type) const override;
  int32_t GetBoosterUltimateLevel(const std::string& type) const override;
  int32_t GetBoosterUltimateLevel(BoosterType type) const override;
  bool IsBoosterLocked(const std::string& type) const override;
  bool IsBoosterLocked(BoosterType type) const override;
  bool UseStarLevels() const override;

 protected:
  // Protected, as only a derived provider can fill the fields. The kind of run is fixed from here
  // on.
  explicit BaseDynamicGameDataProvider(client::AppRunType runType = client::AppRunType::Normal)
      : appRunType(runType) {}

  // Null means that no account is known. Derived classes may replace the object or write into it;
  // only replacing it leaves earlier holders with the old state.
  std::shared_ptr<client::UserData> userData;
  // Points to a constant object, so a new config means a new object and never a change under those
  // who read the old one.
  std::shared_ptr<const Models::GameConfig> gameConfig;
  std::vector<UserAvatar> avatars;
  std::vector<UserTitle> titles;
  std::vector<UserBadge> badges;
  std::optional<StoreSection> boosterShop;
  std::shared_ptr<const client::PurchaseStats> purchaseStats;
  std::shared_ptr<const BackendParameters> analyticsParams, analyticsUserParams;
  // Shared and changeable, so parts can be replaced while others hold the same object.
  std::shared_ptr<LegacyModulesData> modulesData;
  // Uninitialized until a provider first reports a state.
  client::LoginState loginState = client::LoginState::Uninitialized;

 private:
  // Points into gameConfig and is null where it has no star levels; use it at once and don't store
  // it.
  const StarLevels* starLevels() const;
  const Models::BoosterPowerConfig* powerOf(const std::string& type, int32_t level) const;
  // Of its current level; nothing but zeros where there is none.
  Models::BoosterPowerConfig powerOf(const std::string& type) const;

  // Constant, so UseStarLevels can't switch sides through it during a run; only the config can
  // change the answer of a normal run.
  const client::AppRunType appRunType;
};

}  // namespace client
