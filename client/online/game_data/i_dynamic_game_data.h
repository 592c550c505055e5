// What the backend says about the player and the game, and all that it can be asked to do.
//
//   IDynamicGameData& data = ServiceLocator::DynamicGameData();
//   data.UpgradeBooster(type, [=] { Celebrate(); }, [=] { HideSpinner(); });
//
// - Records are none before the sign-in, and what depends on them is then none, 0, false or empty.
//   Answers replace them: whoever awaits something reads them anew. Pointers and spans are for use
//   at once.
// - Answers of the backend come on a later frame. Its refusals and failures are also shown by
//   EventBus::ShowPreloaderError.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "base/json.h"
#include "client/core/services/service.h"
#include "client/online/game_data/callback.h"
#include "client/online/identity/login_state.h"
#include "protocol/account_calls.h"
#include "protocol/game_config.h"
#include "protocol/leaderboard.h"
#include "protocol/purchase_stats.h"
#include "protocol/store.h"
#include "protocol/trophy_road.h"
#include "protocol/user_data.h"

namespace client {

using BackendParameters = OrderedMap<std::string, base::Json>;

// By the names of ProfileKey (protocol/account_calls.h).
using ProfileData = std::map<std::string, std::optional<std::string>>;

class IDynamicGameData : public IService {
 public:
  virtual std::shared_ptr<client::UserData> UserData() const = 0;
  virtual std::shared_ptr<const Models::GameConfig> GameConfig() const = 0;
  virtual std::shared_ptr<const client::PurchaseStats> PurchaseStats() const = 0;
  virtual std::shared_ptr<const BackendParameters> AnalyticsParams() const = 0;
  virtual std::shared_ptr<const BackendParameters> AnalyticsUserParams() const = 0;
  virtual std::shared_ptr<LegacyModulesData> ModulesData() const = 0;
  virtual void SetModulesData(std::shared_ptr<LegacyModulesData> data) = 0;
  virtual client::LoginState LoginState() const = 0;
  // Takes over a new trophy road, and tells by EventBus::ModulesUpdated.
  virtual void SetLegacyModules(std::shared_ptr<LegacyModulesData> data) = 0;

  // False when it failed.
  virtual void UpdatePlayerProfile(ProfileData profileData, Callback<bool> onResult = {}) = 0;
  // One token.
  virtual void PurchaseBoosterWithCoins(BoosterType type, Callback<> onResult = {},
                                        Callback<> onFailure = {}) = 0;
  virtual void GetLeaderboard(Callback<const LeaderboardData&> onResult,
                              Callback<> onFailure = {}) = 0;  // of the season
  virtual void GetLeaderboardAllTime(Callback<const LeaderboardData&> onResult,
                                     Callback<> onFailure = {}) = 0;
  virtual void GetStoreOffers(Callback<const StoreData&> onResult, Callback<> onFailure = {}) = 0;
  // A message of the inbox.
  virtual void QueueMessage(const std::string& id) = 0;
  virtual void ReadMessage(const std::string& id, Callback<> onResult = {},
                           Callback<> onFailure = {}) = 0;
  // `type`: the name of a RedeemCodeType.
  virtual void RedeemCode(const std::string& code, const std::string& type,
                          Callback<> onResult = {}, Callback<> onFailure = {}) = 0;

  // Signing in returns at once; the outcome comes by EventBus::LoginStateChange. Providers are those
  // of AuthProvider::Provider.
  virtual void Login(const std::string& provider) = 0;
  virtual void Logout() = 0;  // restarts the app
  virtual void AttemptSilentLogin() = 0;
  virtual void DeleteAccount(Callback<> onResult = {}, Callback<> onFailure = {}) = 0;

  // The answer comes by EventBus::ModulesUpdated.
  virtual void GetTrophyRoad(Callback<> onFailure = {}) = 0;

  virtual bool GetTutorialComplete() const = 0;
  virtual const BoosterInventoryState* GetBoosterInventoryState(const std::string& type) const = 0;
  virtual const BoosterInventoryState* GetBoosterInventoryState(BoosterType type) const = 0;
  virtual const BoosterConfig* GetBoosterConfig(BoosterType type) const = 0;
  virtual std::span<const BoosterConfig> GetBoosterConfigs() const = 0;
  virtual const StoreItem* GetBoosterStoreItem(const BoosterConfig& boosterConfig) const = 0;
  virtual const UserAvatar* GetCurrentAvatar() const = 0;
  virtual const UserAvatar* GetRandomUserAvatar() const = 0;
  virtual const UserAvatar* GetAvatarByID(const std::string& id) const = 0;
  virtual const UserTitle* GetRandomUserTitle() const = 0;
  virtual const UserTitle* GetTitleByID(const std::string& id) const = 0;
  virtual std::span<const UserTitle> GetAllTitles() const = 0;
  virtual const UserTitle* GetCurrentTitle() const = 0;
  virtual const UserBadge* GetBadgeByID(const std::string& id) const = 0;
  virtual std::string GetCurrentArena() const = 0;

  // Hands over those that were really granted.
  virtual void ClaimRewards(std::vector<std::string> claimableIds,
                            Callback<const std::vector<Claimable>&> onResult = {},
                            Callback<> onFailure = {}) = 0;
  virtual void ClaimRewards(const std::vector<Claimable>& rewards,
                            Callback<const std::vector<Claimable>&> onResult = {},
                            Callback<> onFailure = {}) = 0;

  virtual void RestartTutorial() = 0;  // and the app
  virtual void CompleteTutorial() = 0;

  // For developers.
  virtual void SetCoins(int32_t amount, Callback<> onResult = {},
                        Callback<> onFailure = {}) = 0;  // onResult never comes
  virtual void AddStars(int32_t amount, Callback<> onResult = {}, Callback<> onFailure = {}) = 0;
  virtual void AddTrophies(int32_t amount, Callback<> onResult = {}, Callback<> onFailure = {}) = 0;
  virtual void SetUserAsDev(bool isDev, Callback<> onResult = {}, Callback<> onFailure = {}) = 0;

  virtual void UpgradeBooster(BoosterType boosterType, Callback<> onResult = {},
                              Callback<> onFailure = {}) = 0;

  virtual bool IsUserOverride() const = 0;
  virtual std::string GetUserOverride() const = 0;

  // Star levels.
  virtual int32_t GetMaxBoosterLevel() const = 0;
  virtual bool CanUpgradeBooster(const std::string& type) const = 0;
  virtual const BoosterLevelProgression* GetBoosterLevelProgression(
      const std::string& id) const = 0;  // a level, written as a number
  virtual const Models::BoosterPowerConfig* GetBoosterPowerConfigByLevel(BoosterType boosterType,
                                                                         int32_t level) const = 0;
  virtual int32_t GetBoosterCurrentLevel(const std::string& type) const = 0;
  virtual int32_t GetBoosterCurrentLevel(BoosterType type) const = 0;
  virtual int32_t GetBoosterHealth(const std::string& type) const = 0;
  virtual int32_t GetBoosterHealth(BoosterType type) const = 0;
  virtual int32_t GetBoosterAttack(const std::string& type) const = 0;
  virtual int32_t GetBoosterAttack(BoosterType type) const = 0;
  virtual int32_t GetBoosterUltimateLevel(const std::string& type) const = 0;
  virtual int32_t GetBoosterUltimateLevel(BoosterType type) const = 0;
  virtual bool IsBoosterLocked(const std::string& type) const = 0;  // also one not owned
  virtual bool IsBoosterLocked(BoosterType type) const = 0;
  // Which of the two main menus there is.
  virtual bool UseStarLevels() const = 0;
};

}  // namespace client
