// Game data made on the device: a signed-in player, without any network. Nothing of it is kept.
#pragma once

#include "client/online/game_data/base_dynamic_game_data_provider.h"

namespace client {

class IModulesService;

// The records come from the base class; this one fills them and plays the backend's part in
// changing them. A call ends in one of three ways: it answers before returning, it answers after a
// delay on the host, or it refuses through `onFailure`. Callers must not count on an answer being
// late.
class FakeDynamicGameDataProvider : public BaseDynamicGameDataProvider {
 public:
  // What comes with a delay comes for as long as `host` lives.
  FakeDynamicGameDataProvider(IModulesService& modulesService, Component& host);
  // Builds the trophy road. Call it before ClaimRewards, which refuses while there is none.
  void Activate() override;

  // Ignored, so the road made by Activate stays and no event is raised.
  void SetLegacyModules(std::shared_ptr<LegacyModulesData>) override {}
  // Hands over false when there is no user or the name is "fail" in any case.
  void UpdatePlayerProfile(ProfileData profileData, Callback<bool> onResult) override;
  // Refuses without a user, without a config for the type, or when the player does not own it.
  void PurchaseBoosterWithCoins(BoosterType type, Callback<> onResult,
                                Callback<> onFailure) override;
  void GetLeaderboard(Callback<const LeaderboardData&> onResult, Callback<> onFailure) override;
  void GetLeaderboardAllTime(Callback<const LeaderboardData&> onResult,
                             Callback<> onFailure) override;
  void GetStoreOffers(Callback<const StoreData&> onResult, Callback<> onFailure) override;
  void ClaimRewards(const std::vector<Claimable>& rewards,
                    Callback<const std::vector<Claimable>&> onResult,
                    Callback<> onFailure) override;
  void AttemptSilentLogin() override;
  void Logout() override;
  void DeleteAccount(Callback<> onResult, Callback<> onFailure) override;
  void RestartTutorial() override;
  void SetCoins(int32_t amount, Callback<> onResult, Callback<> onFailure) override;
  void SetUserAsDev(bool isDev, Callback<> onResult, Callback<> onFailure) override;
  void UpgradeBooster(BoosterType type, Callback<> onResult, Callback<> onFailure) override;
  bool IsUserOverride() const override { return false; }
  std::string GetUserOverride() const override { return {}; }

  void ReportGameEnd(const GameOverReportData& report,
                     Callback<const GameOverResponseData&> onResult, Callback<> onFailure) override;
  void ReportGameStart(const Models::GameStartData& data, Callback<bool> onResult,
                       Callback<> onFailure) override;
  void CollectCoins(Callback<int32_t> onResult, Callback<> onFailure) override;
  void CollectRewards(Callback<const CollectChestRewardsResponse&> onResult,
                      Callback<> onFailure) override;
  void CollectAdRewards(Callback<const CollectAdRewardsResponse&> onResult,
                        Callback<> onFailure) override;

  // Only a backend can do these.
  void QueueMessage(const std::string&) override {}
  // `onResult` never runs here, nor in the other calls that only refuse.
  void ReadMessage(const std::string&, Callback<>, Callback<> onFailure) override {
    refuse(onFailure);
  }
  void RedeemCode(const std::string&, const std::string&, Callback<>,
                  Callback<> onFailure) override {
    refuse(onFailure);
  }
  // Nothing to do, since the player is signed in from construction on.
  void Login(const std::string&) override {}
  void CompleteTutorial() override {}
  void GetTrophyRoad(Callback<> onFailure) override { refuse(onFailure); }
  // Claiming by id is refused; the overload that takes Claimables is the one that works.
  void ClaimRewards(std::vector<std::string>, Callback<const std::vector<Claimable>&>,
                    Callback<> onFailure) override {
    refuse(onFailure);
  }
  void AddStars(int32_t, Callback<>, Callback<> onFailure) override { refuse(onFailure); }
  void AddTrophies(int32_t, Callback<>, Callback<> onFailure) override { refuse(onFailure); }

 private:
  // Callbacks may be empty, so the test is made here once for all refusals.
  static void refuse(const Callback<>& onFailure) {
    if (onFailure) onFailure();
  }
  void after(float seconds, std::function<void()> action);
  // Adds a random find to the user, if there is one, and returns it.
  int32_t collectCoins();

  // Not owned. Delays are started on it, so it must be alive whenever a delayed call is made.
  Component& context;
  // Made once at construction and handed out by reference.
  StoreData storeData;
};

}  // namespace client
