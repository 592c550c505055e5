// Game data from the backend. Each operation is one call of it; what its answer says of the account,
// the modules and the game is taken over before the caller hears of it.
#pragma once

#include "client/online/backend/comm.h"
#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

// A declaration is enough here, since the class holds only a reference; the source file includes
// the full interface.
class IModulesService;

// Adds the backend to the base class, which holds the data and answers the lookups. It listens to
// its own Comm, so login results arrive through the On methods and not as the return of Login.
class BackendApiDynamicGameDataProvider : public BaseDynamicGameDataProvider,
                                          public Comm::IListener {
 public:
  BackendApiDynamicGameDataProvider(IModulesService& modules, client::AppRunType runType);
  void Deactivate() override;

  // Merges into the data already held and raises an event, where the inherited SetModulesData
  // swaps the pointer silently.
  void SetLegacyModules(std::shared_ptr<LegacyModulesData> data) override;
  // One callback serves both outcomes: true after the account from the answer has been taken over,
  // false if the call failed.
  void UpdatePlayerProfile(ProfileData profileData, Callback<bool> onResult) override;
  void PurchaseBoosterWithCoins(BoosterType type, Callback<> onResult,
                                Callback<> onFailure) override;
  void GetLeaderboard(Callback<const LeaderboardData&> onResult, Callback<> onFailure) override;
  void GetLeaderboardAllTime(Callback<const LeaderboardData&> onResult,
                             Callback<> onFailure) override;
  void GetStoreOffers(Callback<const StoreData&> onResult, Callback<> onFailure) override;
  void QueueMessage(const std::string& id) override;
  void ReadMessage(const std::string& id, Callback<> onResult, Callback<> onFailure) override;
  void RedeemCode(const std::string& code, const std::string& type, Callback<> onResult,
                  Callback<> onFailure) override;
  // Returns nothing about the outcome; progress is told through OnLoginStateChanged and
  // OnLoginResponseReceived.
  void Login(const std::string& provider) override { comm.LoginWithProvider(provider); }
  void Logout() override { comm.Logout(); }
  void AttemptSilentLogin() override { comm.TrySilentLogin(); }
  // onResult comes only for an answer with the status Success; an answer with another status goes
  // to onFailure just like a failed call.
  void DeleteAccount(Callback<> onResult, Callback<> onFailure) override;
  void GetTrophyRoad(Callback<> onFailure) override;
  void ClaimRewards(std::vector<std::string> claimableIds,
                    Callback<const std::vector<Claimable>&> onResult,
                    Callback<> onFailure) override;
  // For callers that hold whole claimables; it reduces them to their ids and uses the overload
  // above.
  void ClaimRewards(const std::vector<Claimable>& rewards,
                    Callback<const std::vector<Claimable>&> onResult,
                    Callback<> onFailure) override;
  // Restarts the app once the answer is in, so code after this call can't count on running to its
  // end undisturbed.
  void RestartTutorial() override;
  void CompleteTutorial() override;
  void SetCoins(int32_t amount, Callback<> onResult, Callback<> onFailure) override;
  void AddStars(int32_t amount, Callback<> onResult, Callback<> onFailure) override;
  void AddTrophies(int32_t amount, Callback<> onResult, Callback<> onFailure) override;
  void SetUserAsDev(bool isDev, Callback<> onResult, Callback<> onFailure) override;
  void UpgradeBooster(BoosterType boosterType, Callback<> onResult, Callback<> onFailure) override;
  // An empty id from comm means that no other user has been set, so both operations read the same
  // value and can't disagree.
  bool IsUserOverride() const override { return !comm.OverrideUserID().empty(); }
  std::string GetUserOverride() const override { return comm.OverrideUserID(); }

  void ReportGameEnd(const GameOverReportData& report,
                     Callback<const GameOverResponseData&> onResult, Callback<> onFailure) override;
  void ReportGameStart(const Models::GameStartData& data, Callback<bool> onResult,
                       Callback<> onFailure) override;
  void CollectCoins(Callback<int32_t> onResult, Callback<> onFailure) override;
  void CollectRewards(Callback<const CollectChestRewardsResponse&> onResult,
                      Callback<> onFailure) override;
  void CollectAdRewards(Callback<const CollectAdRewardsResponse&> onResult,
                        Callback<> onFailure) override;

  // These three are called by comm, not by the users of the provider.
  void OnLoginStateChanged(client::LoginState state) override;
  void OnError(const std::string& message) override;
  void OnLoginResponseReceived(LoginResponse response) override;

 private:
  // Takes an optional because some answers may come without an account; such an answer changes
  // nothing.
  void SetUserData(const std::optional<client::UserData>& newUserData);
  // Passes modules to the service and logs its errors instead of letting them reach the handlers.
  void updateModules(const std::optional<ModulesProtocol>& modules);
  // Takes over the account that an answer is, or both halves of one that has them.
  Callback<const client::UserData&> takingUser(Callback<> onResult = {});
  // Defined in the source file, so it can only be used there.
  template <class Answer>
  Callback<const Answer&> takingAll(Callback<> onResult);

  // Not owned: the service has to outlive this provider.
  IModulesService& modulesService;
  // Declared last and so destroyed first, while the fields that its listener methods write to
  // still exist.
  Comm comm;
};

}  // namespace client
