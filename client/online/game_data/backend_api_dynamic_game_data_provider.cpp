/*
 * Carries out account, booster, reward, store, inbox and match operations as backend calls through
 * comm, and keeps the local copy of the player's data in step with the answers. A typical call
 * goes out with a handler that first stores the account and passes on the modules, then tells the
 * caller, so a caller reading the provider inside its callback sees the new state. Login comes in
 * the other way: comm calls the listener methods, which fill the shared fields of the base class.
 * Changes are announced on the EventBus. Some answers replace the whole account, others only patch
 * a few fields of the one already held.
 */
#include "client/online/game_data/backend_api_dynamic_game_data_provider.h"

#include <algorithm>

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/outside/crash_reports.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/meta/modules/i_modules_service.h"
#include "client/online/game_data/booster_inventory.h"
#include "client/startup/i_app_services.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

// Without an id the answer had none.
bool IsAccount(const UserData& answer) { return !answer.user_id.empty(); }

}  // namespace

using Backend = BackendApiDynamicGameDataProvider;

// comm gets this object as its listener, which is how login states, errors and login responses
// find their way back to the On methods below.
Backend::BackendApiDynamicGameDataProvider(IModulesService& modules, client::AppRunType runType)
    : BaseDynamicGameDataProvider(runType), modulesService(modules), comm(*this) {}

// Only the account is dropped; config, avatars and the other login data stay. With userData null,
// the lookups in the base class give their answers for nobody: boosters count as locked and the
// tutorial as not completed.
void Backend::Deactivate() {
  userData = nullptr;
  comm.End();  // answers that are still under way reach nobody
}

// --- What answers carry

void Backend::SetUserData(const std::optional<client::UserData>& newUserData) {
  // An absent account, or one with an empty user_id, leaves the present account as it is and
  // raises no event. Answers without an account can therefore be passed in as they come.
  if (!newUserData || !IsAccount(*newUserData)) return;
  // A new object is made instead of writing into the old one, so whoever still holds the earlier
  // pointer keeps the earlier state and has to ask again or listen for the event.
  userData = std::make_shared<client::UserData>(*newUserData);
  const auto textOf = [](bool value) { return value ? "True" : "False"; };
  CrashReports::SetCustomKey("user_id", userData->user_id);
  CrashReports::SetCustomKey("displayName", userData->displayName);
  CrashReports::SetCustomKey("isDev", textOf(userData->isDev));
  CrashReports::SetCustomKey("IsNew", textOf(userData->IsNew));
  // Raised last, when userData already points to the new account, so listeners who ask the
  // provider get the same object that they are handed.
  EventBus::UserDataUpdated.Raise(userData);
}

// A module that fails must not keep the rest of an answer from the player.
void Backend::updateModules(const std::optional<ModulesProtocol>& modules) {
  try {
    // Called for an absent value too; what that means is left to the service.
    modulesService.UpdateFromProtocol(modules);
  } catch (const std::exception& error) {
    // The error ends here as a log entry, so the callers go on to their own callbacks. Exceptions
    // that don't derive from std::exception still pass through.
    Brackwenlog::LogError(std::string("The modules of an answer made an error: ") + error.what());
  }
}

// Builds the success handler for calls whose answer is the account itself. onResult runs even when
// SetUserData passed over the answer for want of an id, since the call as such did succeed.
Callback<const UserData&> Backend::takingUser(Callback<> onResult) {
  return [this, onResult = std::move(onResult)](const client::UserData& answer) {
    SetUserData(answer);
    if (onResult) onResult();
  };
}

// The counterpart of takingUser for answers that hold modules and perhaps an account. The order is
// fixed: account, modules, then the caller.
template <class Answer>
Callback<const Answer&> Backend::takingAll(Callback<> onResult) {
  return [this, onResult = std::move(onResult)](const Answer& answer) {
    // Decided for each answer type at compile time: a type without a UserData member simply skips
    // this step, while a type without Modules would not compile.
    if constexpr (requires { answer.UserData; }) SetUserData(answer.UserData);
    updateModules(answer.Modules);
    if (onResult) onResult();
  };
}

// The state is stored before the event goes out, so listeners that call LoginState() don't read
// the old one.
void Backend::OnLoginStateChanged(client::LoginState state) {
  loginState = state;
  EventBus::LoginStateChange.Raise(state);
}

void Backend::OnError(const std::string& message) { EventBus::ShowPreloaderError.Raise(message); }

// Fills the provider from one login. The order matters: SetUserData raises an event, and its
// listeners may ask at once for avatars, config or the shop, so these have to be in place before
// it.
void Backend::OnLoginResponseReceived(LoginResponse response) {
  // The response came by value, so its parts can be moved out instead of copied.
  avatars = std::move(response.Avatars);
  titles = std::move(response.Titles);
  badges = std::move(response.Badges);
  gameConfig = std::make_shared<Models::GameConfig>(std::move(*response.GameConfig));
  // A login without stats clears those of the login before, unlike a missing account, which leaves
  // the old one standing.
  purchaseStats =
      response.Stats ? std::make_shared<client::PurchaseStats>(*response.Stats) : nullptr;
  boosterShop = std::move(response.BoosterShop);
  analyticsParams = std::make_shared<BackendParameters>(std::move(response.AnalyticsParams));
  analyticsUserParams =
      std::make_shared<BackendParameters>(std::move(response.AnalyticsUserParams));
  SetUserData(response.UserData);
  updateModules(response.Modules);
  Brackwenlog::LogDebug("Logged in with user " + (userData ? userData->ToString() : ""));
}

// The first data is kept whole. Later data only replaces TrophyRoad inside the object already
// held, so earlier holders of that pointer see the change and its other parts stay as they were.
// The event is raised even if the later data has no TrophyRoad; null data does nothing at all.
void Backend::SetLegacyModules(std::shared_ptr<LegacyModulesData> data) {
  if (!data) return;
  if (!modulesData)
    modulesData = std::move(data);
  else if (data->TrophyRoad)
    modulesData->TrophyRoad = data->TrophyRoad;
  EventBus::ModulesUpdated.Raise(modulesData);
}

// --- The account

void Backend::UpdatePlayerProfile(ProfileData profileData, Callback<bool> onResult) {
  // Makes a callback without arguments that reports a fixed result, because comm has separate
  // paths for success and failure while this caller has one callback for both. onResult is copied
  // since both paths need it.
  const auto tell = [onResult](bool isGood) {
    return [onResult, isGood] {
      if (onResult) onResult(isGood);
    };
  };
  comm.Post<client::UserData>("member-card/update", profileData, takingUser(tell(true)),
                              tell(false), true);
}

void Backend::DeleteAccount(Callback<> onResult, Callback<> onFailure) {
  // onFailure is copied into the handler and also given to comm, as there are two ways to fail:
  // the call itself, or an answer whose Status is not Success. The account held here is left alone
  // in either case.
  comm.Get<DeleteUserResponse>(
      "user/delete-user",
      [onResult = std::move(onResult), onFailure](const DeleteUserResponse& answer) {
        // Whoever hears of a success also deletes what the device remembers.
        const Callback<>& tell = answer.Status == RequestStatus::Success ? onResult : onFailure;
        if (tell) tell();
      },
      onFailure);
}

void Backend::RestartTutorial() {
  // Written before the call, so the setting stays even if no answer comes. The restart waits for
  // the answer, when the account is already taken over.
  LocalStorage::SetSkipTutorial(false);
  comm.Get<client::UserData>("user/restart-tutorial",
                             takingUser([] { ServiceLocator::AppServices().RestartApp(); }));
}
void Backend::CompleteTutorial() {
  comm.Get<client::UserData>("user/complete-tutorial", takingUser());
}

// --- Boosters and rewards

void Backend::PurchaseBoosterWithCoins(BoosterType type, Callback<> onResult,
                                       Callback<> onFailure) {
  // Unlike the calls that use takingUser, this one patches the account in place and raises the
  // narrower booster and coin events instead of UserDataUpdated. If the answer says 300 coins,
  // userData->coins becomes 300 and CoinsUpdated carries 300, while fields such as the avatar keep
  // their values.
  comm.Get<client::UserData>(
      "user/purchase-booster?type=" + base::NameOf(type),
      [this, type, onResult = std::move(onResult)](const client::UserData& answer) {
        // Without a held account there is nothing to patch, and without an id the answer describes
        // nobody; onResult still comes below.
        if (userData && IsAccount(answer)) {
          userData->coins = answer.coins;
          userData->inventory.boosters = answer.inventory.boosters;
          // Compares the BoosterType that GetEnumType reads from each entry, so the booster is
          // found whether the backend wrote its name or its number. An entry that fits no booster
          // gives an empty optional and never matches.
          const auto bought = std::ranges::find(answer.inventory.boosters, type, GetEnumType);
          if (bought != answer.inventory.boosters.end())
            EventBus::UserDataEvents::BoosterDataUpdated.Raise(*bought);
          EventBus::UserDataEvents::CoinsUpdated.Raise(answer.coins);
        }
        if (onResult) onResult();
      },
      std::move(onFailure));
}

void Backend::UpgradeBooster(BoosterType boosterType, Callback<> onResult, Callback<> onFailure) {
  comm.Get<client::UserData>("user/booster/upgrade?type=" + base::NameOf(boosterType),
                             takingUser(std::move(onResult)), std::move(onFailure));
}

// Does by hand what takingAll does, because the caller also wants the claimables from the answer.
void Backend::ClaimRewards(std::vector<std::string> claimableIds,
                           Callback<const std::vector<Claimable>&> onResult, Callback<> onFailure) {
  comm.Post<ClaimRewardContainer>(
      "user/claim-reward", ClaimablesData{std::move(claimableIds)},
      [this, onResult = std::move(onResult)](const ClaimRewardContainer& answer) {
        SetUserData(answer.UserData);
        updateModules(answer.Modules);
        if (onResult) onResult(answer.Claimables);
      },
      std::move(onFailure));
}

// Sends only the ids, in the order given, through the overload above. The rewards inside the
// claimables are not sent; the caller hears of them from the answer.
void Backend::ClaimRewards(const std::vector<Claimable>& rewards,
                           Callback<const std::vector<Claimable>&> onResult, Callback<> onFailure) {
  std::vector<std::string> ids;
  for (const Claimable& claimable : rewards) ids.push_back(claimable.Id);
  ClaimRewards(std::move(ids), std::move(onResult), std::move(onFailure));
}

// There is no success callback: what the answer brings reaches others through the modules service,
// and the caller hears only of a failure.
void Backend::GetTrophyRoad(Callback<> onFailure) {
  comm.Get<RoadRequestData>("user/get-trophy-road?moduleName=TrophyRoad",
                            takingAll<RoadRequestData>({}), std::move(onFailure));
}

// --- Boards, store and inbox

void Backend::GetLeaderboard(Callback<const LeaderboardData&> onResult, Callback<> onFailure) {
  comm.Get<LeaderboardData>("get-leaderboard", std::move(onResult), std::move(onFailure));
}
void Backend::GetLeaderboardAllTime(Callback<const LeaderboardData&> onResult,
                                    Callback<> onFailure) {
  comm.Get<LeaderboardData>("get-global-leaderboard", std::move(onResult), std::move(onFailure));
}
void Backend::GetStoreOffers(Callback<const StoreData&> onResult, Callback<> onFailure) {
  comm.Get<StoreData>("get-store", std::move(onResult), std::move(onFailure));
}

// Nothing of the answer is taken over, and the caller hears neither of success nor of failure.
void Backend::QueueMessage(const std::string& id) {
  comm.Post<client::UserData>("inbox/queue", QueueMessageParams{id}, [](const client::UserData&) {
    Brackwenlog::LogDebug("Message queued");
  });
}
void Backend::ReadMessage(const std::string& id, Callback<> onResult, Callback<> onFailure) {
  comm.Post<ReadMessageResponse>("inbox/read", ReadMessageParams{id},
                                 takingAll<ReadMessageResponse>(std::move(onResult)),
                                 std::move(onFailure));
}
void Backend::RedeemCode(const std::string& code, const std::string& type, Callback<> onResult,
                         Callback<> onFailure) {
  comm.Post<RedeemCodeResponseData>("redeem-code", RedeemCodeRequestData{code, type},
                                    takingAll<RedeemCodeResponseData>(std::move(onResult)),
                                    std::move(onFailure));
}

// --- Free coins and chests

void Backend::CollectCoins(Callback<int32_t> onResult, Callback<> onFailure) {
  comm.Get<CollectCoinsResponse>(
      "user/collect-coins",
      [this, onResult = std::move(onResult)](const CollectCoinsResponse& answer) {
        // The balance is optional. Without it neither coins nor the next collection time changes,
        // though the caller is still told how much was collected.
        if (userData && answer.CoinsBalance) {
          userData->coins = *answer.CoinsBalance;
          userData->NextCollectCoinsTime = answer.NextCollectCoinsTime;
        }
        if (onResult) onResult(answer.CoinsCollected);
      },
      std::move(onFailure));
}

void Backend::CollectRewards(Callback<const CollectChestRewardsResponse&> onResult,
                             Callback<> onFailure) {
  comm.Get<CollectChestRewardsResponse>(
      "user/collect-chest",
      [this, onResult = std::move(onResult)](const CollectChestRewardsResponse& answer) {
        SetUserData(answer.UserData);
        if (onResult) onResult(answer);
      },
      std::move(onFailure));
}

void Backend::CollectAdRewards(Callback<const CollectAdRewardsResponse&> onResult,
                               Callback<> onFailure) {
  comm.Get<CollectAdRewardsResponse>(
      "user/collect-ad-rewards",
      [this, onResult = std::move(onResult)](const CollectAdRewardsResponse& answer) {
        // Patches only the coins, and only when the answer has a balance, so CoinsUpdated isn't
        // raised for an answer that leaves them alone.
        if (userData && answer.CoinsBalance) {
          userData->coins = *answer.CoinsBalance;
          EventBus::UserDataEvents::CoinsUpdated.Raise(userData->coins);
        }
        if (onResult) onResult(answer);
      },
      std::move(onFailure));
}

// --- Matches

void Backend::ReportGameStart(const Models::GameStartData& data, Callback<bool> onResult,
                              Callback<> onFailure) {
  comm.Post<client::UserData>("user/report-game-start", data,
                              takingUser([onResult = std::move(onResult)] {
                                // onResult only ever gets true here; a failed call goes to
                                // onFailure instead of coming as false.
                                if (onResult) onResult(true);
                              }),
                              std::move(onFailure), true);
}

// The report is cut down to the five values below, filled in by position, so their order has to
// match the declaration of ReportGameStartParams. The account and modules from the answer are in
// place before the caller gets the answer itself.
void Backend::ReportGameEnd(const GameOverReportData& report,
                            Callback<const GameOverResponseData&> onResult, Callback<> onFailure) {
  comm.Post<GameOverResponseData>(
      "user/report-game-end",
      ReportGameStartParams{report.arena_id, report.game_id, report.resolution, report.score,
                            report.otherScore},
      [this, onResult = std::move(onResult)](const GameOverResponseData& answer) {
        SetUserData(answer.UserData);
        updateModules(answer.Modules);
        if (onResult) onResult(answer);
      },
      std::move(onFailure));
}

// --- For developers

void Backend::SetCoins(int32_t amount, Callback<>, Callback<> onFailure) {
  comm.Get<client::UserData>("debug/set-coins?coins=" + std::to_string(amount), takingUser(),
                             std::move(onFailure));
}
void Backend::AddStars(int32_t amount, Callback<> onResult, Callback<> onFailure) {
  comm.Post<RoadRequestData>("debug/add-stars", IntegerAmountParam{amount},
                             takingAll<RoadRequestData>(std::move(onResult)), std::move(onFailure));
}
void Backend::AddTrophies(int32_t amount, Callback<> onResult, Callback<> onFailure) {
  comm.Post<RoadRequestData>("debug/add-trophies", IntegerAmountParam{amount},
                             takingAll<RoadRequestData>(std::move(onResult)), std::move(onFailure));
}
void Backend::SetUserAsDev(bool isDev, Callback<> onResult, Callback<> onFailure) {
  // The std::string is needed because two character pointers can't be joined with a plus. The
  // words are lower case here, while the crash report keys use True and False.
  comm.Get<client::UserData>(std::string("debug/set-dev?isDev=") + (isDev ? "true" : "false"),
                             takingUser(std::move(onResult)), std::move(onFailure));
}

}  // namespace client
