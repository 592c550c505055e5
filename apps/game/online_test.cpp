// The client's online services against the server in the same process.
#include <gtest/gtest.h>

#include "apps/game/inside_lines.h"
#include "apps/game/inside_server.h"
#include "base/test_folder.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/test_services.h"
#include "client/core/storage/local_storage.h"
#include "client/meta/modules/modules_service.h"
#include "client/online/backend/comm.h"
#include "client/online/game_data/backend_api_dynamic_game_data_provider.h"
#include "client/startup/i_app_services.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"
#include "server/server_test_support.h"

namespace client {
namespace {

// Counts the restarts that are asked for instead of doing them, so a test can go on and check how
// many there were. No update is ever required here, so sign-in isn't held up by one.
struct TestAppServices : IAppServices {
  int Restarts = 0;

  void Activate() override {}
  void RestartApp() override { ++Restarts; }
  bool IsForceUpdateRequired(const UserData*) const override { return false; }
  bool ShowForceUpdatePopup(const UserData&) override { return false; }
  void EnableForceUpdateHandling() override {}
};

// A device that has never seen the game, and its backend.
class Online : public testing::Test {
 protected:
  // The folders and the address are set before the providers are created, so these work on the
  // empty profile and the server inside. The modules service comes before the game data provider,
  // which takes it in its constructor.
  Online() {
    Resources::SetFolder(BUILT_ASSETS);
    Preferences::SetProfileFolder(profile.Path());
    Comm::URI_PROD = Comm::Uri = game::InsideAddress;
    app = &services.Add<IAppServices, TestAppServices>();
    modules = &services.Add<IModulesService, ModulesService>();
    data = &services.Add<IDynamicGameData, BackendApiDynamicGameDataProvider>(*modules,
                                                                              AppRunType::Normal);
    // Both lists are filled from the event bus, not from one provider, so they also record what a
    // second provider in a test reports. They grow until someone clears them.
    EventBus::LoginStateChange.Add(app, [this](LoginState state) { states.push_back(state); });
    EventBus::ShowPreloaderError.Add(app, [this](std::string text) { errors.push_back(text); });
  }

  // How many frames it took.
  template <class Condition>
  int StepUntil(Condition condition) {
    // At 60 frames a second this is ten seconds of engine time. The condition is asked before a
    // frame is run, so one that holds already takes 0 frames. Running out of frames marks the test
    // as failed but doesn't stop it.
    for (int frames = 0; frames < 600; ++frames) {
      if (condition()) return frames;
      if (lines) lines->Update();
      server->Update();
      Engine::Step(1 / 60.0f);
    }
    ADD_FAILURE() << "it doesn't come";
    return -1;
  }
  void SignIn() {
    data->Login("guest");
    StepUntil([&] { return data->LoginState() == LoginState::LoggedIn; });
  }
  // As the loading screen does it; answers with how it came out.
  LoginState SignInSilently(IDynamicGameData& by) {
    // Without this, the end of an earlier attempt would count as the answer to this one. States on
    // the way are passed over: only an error or a finished login ends the wait.
    states.clear();
    by.AttemptSilentLogin();
    StepUntil([&] {
      return !states.empty() &&
             (states.back() == LoginState::Error || states.back() == LoginState::LoggedIn);
    });
    return states.back();
  }

  // Members are destroyed in reverse order, so the order here matters: the services go first, then
  // the lines, then the server these are built on, and the profile folder last. The raw pointers
  // below are to objects added to services and don't own them.
  base::TestFolder profile;
  Engine engine;
  std::unique_ptr<server::TestServer> server = std::make_unique<server::TestServer>(false, true);
  std::unique_ptr<game::InsideLines> lines = std::make_unique<game::InsideLines>(server->Server);
  TestServices services;
  TestAppServices* app = nullptr;
  ModulesService* modules = nullptr;
  BackendApiDynamicGameDataProvider* data = nullptr;
  std::vector<LoginState> states;
  std::vector<std::string> errors;
};

// Goes through three steps on one profile folder. A silent login on a new device fails without a
// message, a guest login creates the player and stores the provider's id, and a second provider
// then finds that player by itself.
TEST_F(Online, TheFirstStartMakesAGuestAndTheNextOneKnowsThem) {
  EXPECT_EQ(SignInSilently(*data), LoginState::Error);
  EXPECT_TRUE(errors.empty()) << "nobody has asked for that attempt";
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "");

  SignIn();
  EXPECT_TRUE(errors.empty());
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "guest");
  EXPECT_TRUE(data->UserData()->IsNew);
  EXPECT_EQ(data->GetBoosterConfigs().size(), 7u);
  ASSERT_TRUE(data->ModulesData() && data->ModulesData()->TrophyRoad);

  // A new provider over the same stored preferences plays the part of the next start. The user id
  // must be the same, and the player is no longer new.
  BackendApiDynamicGameDataProvider afterRestart(*modules, AppRunType::Normal);
  EXPECT_EQ(SignInSilently(afterRestart), LoginState::LoggedIn);
  EXPECT_EQ(afterRestart.UserData()->user_id, data->UserData()->user_id);
  EXPECT_FALSE(afterRestart.UserData()->IsNew);
}

// As a damaged file has it.
TEST_F(Online, AProviderThatDoesNotExistIsForgotten) {
  LocalStorage::SetLastUsedProviderID("nonsense");
  EXPECT_EQ(SignInSilently(*data), LoginState::Error);
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "") << "the loading screen would wait for it";
}

TEST_F(Online, WithoutAConnectionNobodyReadsARawError) {
  for (const int code : {0, 429}) {  // the server has enough of this address for now
    // This handler answers at once and without the server. Both codes carry the same reason text,
    // which must not get through to the player.
    Http::AnswerInside([&](HttpRequest, std::function<void(HttpAnswer)> answer) {
      answer({.Code = code, .Reason = "Too Many Requests"});
    });
    // Each round expects exactly one error with an empty text, so the one from the round before
    // has to go.
    errors.clear();
    data->Login("guest");
    StepUntil([&] { return data->LoginState() == LoginState::Error; });
    EXPECT_EQ(errors, std::vector<std::string>{""}) << "the loading screen has words of its own";
  }
}

TEST_F(Online, AServerThatHasForgottenThePlayerCostsOnlyTheAccount) {
  SignIn();
  const std::string before = data->UserData()->user_id;
  // The lines are built on the old server, so they must go before it does. The new server starts
  // without the player, while the device keeps what it has stored.
  lines.reset();
  server = std::make_unique<server::TestServer>();
  lines = std::make_unique<game::InsideLines>(server->Server);

  // The menu would stay, and nothing in it would work.
  for (int asked = 1; asked <= 2; ++asked) {
    bool hasFailed = false;
    data->GetStoreOffers({}, [&] { hasFailed = true; });
    StepUntil([&] { return hasFailed; });
  }
  // Two calls have failed by now, but the app may be asked to restart only once.
  EXPECT_EQ(app->Restarts, 1);

  BackendApiDynamicGameDataProvider afterRestart(*modules, AppRunType::Normal);
  // The first attempt may still have a token, and learns that it is worth nothing.
  if (SignInSilently(afterRestart) != LoginState::LoggedIn) {
    ASSERT_EQ(SignInSilently(afterRestart), LoginState::LoggedIn);
  }
  EXPECT_NE(afterRestart.UserData()->user_id, before);
}

// After signing out the device must behave as if new: no stored provider, a silent login that
// fails, and a guest login that gives another account than before.
TEST_F(Online, SigningOutForgetsThePlayerAndStartsAnew) {
  SignIn();
  const std::string before = data->UserData()->user_id;
  data->Logout();
  EXPECT_EQ(app->Restarts, 1);
  EXPECT_EQ(LocalStorage::LastUsedProviderID(), "");
  BackendApiDynamicGameDataProvider afterRestart(*modules, AppRunType::Normal);
  EXPECT_EQ(SignInSilently(afterRestart), LoginState::Error);
  afterRestart.Login("guest");
  StepUntil([&] { return afterRestart.LoginState() == LoginState::LoggedIn; });
  EXPECT_NE(afterRestart.UserData()->user_id, before);
}

// Menus end their spinners with it.
TEST_F(Online, EveryCallEndsAlsoWithoutAServer) {
  // Checks that a call reports back exactly once, with a result or a failure, and not before it
  // has returned. The first round has the server, the second runs the same calls without it.
  SignIn();
  for (const bool isThere : {true, false}) {
    if (!isThere) Http::AnswerInside({});
    int results = 0, failures = 0;
    // Takes any arguments, since the calls hand over different results and here it only matters
    // that they end.
    const auto onResult = [&](const auto&...) { ++results; };
    const auto onFailure = [&] { ++failures; };
    const std::function<void()> calls[] = {
        [&] { data->GetLeaderboard(onResult, onFailure); },
        [&] { data->GetLeaderboardAllTime(onResult, onFailure); },
        [&] { data->GetStoreOffers(onResult, onFailure); },
        [&] { data->PurchaseBoosterWithCoins(BoosterType::Exploder, onResult, onFailure); },
        [&] { data->PurchaseBoosterWithCoins(BoosterType::Gunner, onResult, onFailure); },
        [&] { data->UpgradeBooster(BoosterType::Exploder, onResult, onFailure); },
        [&] { data->ReadMessage("nonsense", onResult, onFailure); },
        [&] { data->RedeemCode("nonsense", "Invite", onResult, onFailure); },
        [&] { data->ClaimRewards(std::vector<std::string>{"nonsense"}, onResult, onFailure); },
        [&] { data->CollectCoins(onResult, onFailure); },
        [&] { data->CollectRewards(onResult, onFailure); },
        [&] { data->CollectAdRewards(onResult, onFailure); },
        [&] { data->ReportGameEnd({.game_id = "nonsense"}, onResult, onFailure); },
        [&] { data->ReportGameStart({.GameID = "nonsense"}, onResult, onFailure); },
        [&] { data->AddStars(1, onResult, onFailure); },
        [&] { data->AddTrophies(1, onResult, onFailure); },
        [&] { data->SetUserAsDev(true, onResult, onFailure); },
        [&] { data->DeleteAccount(onResult, onFailure); },
        [&] {
          // This call has a single callback with a flag instead of two, so the flag picks the
          // counter.
          data->UpdatePlayerProfile({{"DisplayName", "Mila"}},
                                    [&](bool isGood) { ++(isGood ? results : failures); });
        }};
    int count = 0;
    for (const auto& call : calls) {
      call();
      // For the third call count is 2. The sum must still be 2 right after the call, or a callback
      // ran while the caller was busy starting it. Then it must reach 3.
      ASSERT_EQ(results + failures, count) << "call " << count << " ended within itself";
      StepUntil([&] { return results + failures > count; });
      // One more step gives a second callback the chance to show up. It would make the sum larger
      // than the new count.
      Engine::Step(0.01f);
      ASSERT_EQ(results + failures, ++count);
    }
    // With a server some calls fail as well, such as those with nonsense ids, so one good result
    // is enough. Without it there may be none.
    EXPECT_EQ(results > 0, isThere);
  }
}

TEST_F(Online, AnswersChangeWhatTheyCarryAndSaySo) {
  SignIn();
  std::vector<std::string> heard;
  EventBus::UserDataUpdated.Add(app, [&](auto) { heard.push_back("user"); });
  EventBus::UserDataEvents::CoinsUpdated.Add(app, [&](int) { heard.push_back("coins"); });
  EventBus::UserDataEvents::BoosterDataUpdated.Add(
      app, [&](const BoosterInventoryState& bought) { heard.push_back(bought.Type); });
  // Runs one call and returns the events heard until it was done, in their order. An event that
  // came only after the callback would be missing from the list, so listeners must be told first.
  const auto changeBy = [&](auto call) {
    heard.clear();
    bool isDone = false;
    call([&](const auto&...) { isDone = true; });
    StepUntil([&] { return isDone; });
    return heard;
  };
  const int32_t coins = data->UserData()->coins;
  using Heard = std::vector<std::string>;
  EXPECT_EQ(
      changeBy([&](auto done) { data->PurchaseBoosterWithCoins(BoosterType::Exploder, done, {}); }),
      (Heard{"Exploder", "coins"}));
  EXPECT_LT(data->UserData()->coins, coins);
  // Nothing is there to collect, so the call succeeds but no event may be raised.
  EXPECT_EQ(changeBy([&](auto done) { data->CollectCoins(done, {}); }), Heard{});
  EXPECT_EQ(changeBy([&](auto done) { data->CollectAdRewards(done, {}); }), Heard{"coins"});
  EXPECT_EQ(changeBy([&](auto done) {
              data->UpdatePlayerProfile({{"DisplayName", "Mila"}}, done);
            }),
            Heard{"user"});
  EXPECT_EQ(data->UserData()->displayName, "Mila");
  EXPECT_NE(data->UserData()->AvatarId, "");
}

// A proxy in between may answer too.
TEST_F(Online, AGoodButEmptyAnswerTakesNothing) {
  SignIn();
  // The text of the whole user data is compared, so a change to any field it prints is noticed,
  // not just one to the coins.
  const std::string before = data->UserData()->ToString();
  EventBus::UserDataEvents::CoinsUpdated.Add(app, [&](int) { ADD_FAILURE(); });
  // The last body has a zero next to a null balance. Neither may be taken for the new number of
  // coins, or the player would lose them all.
  for (const char* body : {"{}", "null", R"({"coins": 0, "CoinsBalance": null})"}) {
    Http::AnswerInside([&](HttpRequest, std::function<void(HttpAnswer)> answer) {
      answer({.Code = 200, .Body = body});
    });
    int results = 0;
    const auto onResult = [&](const auto&...) { ++results; };
    data->PurchaseBoosterWithCoins(BoosterType::Exploder, onResult, {});
    data->CollectCoins(onResult, {});
    data->CollectAdRewards(onResult, {});
    data->CollectRewards(onResult, {});
    // All four calls must end as results, since the status is a good one. No failure callback is
    // passed, so a call that failed would show as a wait that runs out.
    StepUntil([&] { return results == 4; });
    EXPECT_EQ(data->UserData()->ToString(), before) << body;
  }
}

}  // namespace
}  // namespace client
