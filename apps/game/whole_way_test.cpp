// A player's way through the app, from a device that has never seen it.
#include "apps/game/whole_way_test.h"

#include "apps/game/inside_server.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/flow/match/gameplay_state.h"
#include "client/flow/popups/player_profile_editor_screen.h"
#include "client/online/backend/comm.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/buttons/back_button.h"
#include "client/presentation/i_screen_manager.h"
#include "client/startup/i_app_services.h"
#include "engine/text/label.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/text_input.h"
#include "lockstep/session/match_runner.h"
#include "simulation/schema/commands.h"

namespace game {
namespace {

// --- A match, its result, and the menu again

Task<> PlayAndReturn() {
  co_await PlayScript("until Play/Button\nwait 1.5");
  size_t before = 0;
  for (int round = 0; round < 10; ++round) {
    // Read anew in each round, because a match is expected to cost exactly one of them.
    const int tokens = client::ServiceLocator::DynamicGameData()
                           .GetBoosterInventoryState(client::BoosterType::Exploder)
                           ->Quantity;
    co_await PlayScript("tap Play/Button\nwait 12");
    EXPECT_EQ(State(), "GameplayState");
    lockstep::MatchRunner* match = lockstep::MatchRunner::Default();
    // Without a match there is nothing to concede, and the lines below would use a null pointer.
    if (!match || !match->Simulation()) {
      ADD_FAILURE() << "no match in round " << round;
      co_return;
    }
    std::string uncovered;
    // Notes which scene is active when the transition is finalized. A later event overwrites an
    // earlier one, so the last before the check counts.
    const Subscription uncovers = client::EventBus::FinalizeTransition.Add(
        [&uncovered] { uncovered = Scenes::ActiveName(); });
    match->Simulation()->SendCommand(simulation::ConcedeCommand());
    co_await PlayScript(
        "until Fit/Continue\nwait 2.5\ntap Fit/Continue\nuntil Play/Button\nwait 2");
    // The handler writes to a variable of this round, so it has to go before the round ends.
    client::EventBus::FinalizeTransition.Remove(uncovers);
    EXPECT_EQ(uncovered, "Main") << "a slow device shows the result once more";
    EXPECT_EQ(State(), "LegacyMenuState");
    EXPECT_FALSE(Scenes::IsLoaded("Game"));
    EXPECT_EQ(client::LocalStorage::LastSelectedBooster(), client::BoosterType::Exploder);
    EXPECT_EQ(client::ServiceLocator::DynamicGameData()
                  .GetBoosterInventoryState(client::BoosterType::Exploder)
                  ->Quantity,
              tokens - 1);
    // Counted after the second match, so that what is loaded once and then kept doesn't look like
    // a leak. One object left per match would make a difference of eight by the last round.
    if (round == 1) before = CountObjects();
    if (round == 9) {
      EXPECT_EQ(CountObjects(), before) << "a match leaves something behind";
    }
  }
}

TEST_F(WholeWay, AMatchEndsInTheMenuWhereItBegan) { Play(PlayAndReturn); }

// --- Second thoughts

Task<> CancelAgainAndAgain() {
  co_await PlayScript("until Play/Button\nwait 1.5");
  // The search is called off after different times, to meet it at different stages. Both buttons
  // are tapped twice, since a second tap must neither start another search nor disturb the return.
  for (const char* seconds : {"0.35", "0.6", "1", "2.2"}) {
    SCOPED_TRACE(seconds);
    co_await PlayScript(std::string("tap Play/Button\ntap Play/Button\nwait ") + seconds +
                        "\ntap Search/Cancel\ntap Search/Cancel\nwait 1");
    EXPECT_EQ(State(), "LegacyMenuState");
    EXPECT_TRUE(FindObject("Boosters")->Find<CanvasGroup>()->BlocksPointer);
  }
  co_await PlayScript("tap Play/Button\nwait 12");  // it can still be played
  EXPECT_EQ(State(), "GameplayState");
}

TEST_F(WholeWay, ASearchCanBeCalledOffAtAnyMoment) { Play(CancelAgainAndAgain); }

// Once the app is on its way, the page that it leaves can't send it elsewhere.
Task<> PlayWhileTheTutorialComes() {
  co_await PlayScript("until Play/Button\nwait 1.5");
  // Taps every 0.1 seconds follow until the button is gone, so some of them fall into the time in
  // which the page is being left.
  PlayTutorialAgain();
  while (FindObject("Play")) co_await PlayScript("tap Play/Button\nwait 0.1");
  co_await PlayScript("wait 15");
  EXPECT_EQ(State(), "GameplayState");
  // An ordinary match has the same state; only the director shows that it is the tutorial that
  // came.
  EXPECT_TRUE(FindObject("TutorialDirector"));
}

TEST_F(WholeWay, APageThatIsLeftTakesNoTaps) { Play(PlayWhileTheTutorialComes); }

// --- The phone's back key

// From a popup over another page to the menu, and then out of the game.
Task<> GoBackToTheMenu() {
  co_await PlayScript(
      "until Play/Button\nwait 1.5\ntap Roads/Road\nuntil Top/Back\nwait 1\nkey Escape\n"
      "until Play/Button\nwait 1.5\ntap Container/Store\nwait 1.5");
  EXPECT_FALSE(client::BackButton::Next()->LeadsOut());
  // Opened directly over the store, so that the next back key has a popup to close with a page
  // other than the menu beneath it.
  client::ServiceLocator::ScreenManagerService().ShowScreen(client::ScreenType::Settings);
  co_await PlayScript("until CloseButton\nwait 1\nkey Escape\nwait 1");
  EXPECT_FALSE(FindObject("CloseButton"));
  // The first key press closes only the popup. The menu's button must still be missing, since the
  // store is what lies below.
  EXPECT_FALSE(FindObject("Play/Button"));
  co_await PlayScript("key Escape\nuntil Play/Button\nwait 1.5");
  EXPECT_TRUE(client::BackButton::Next()->LeadsOut());
  // During the search for a match the key calls it off, like the cancel button.
  co_await PlayScript("tap Play/Button\nwait 0.6\nkey Escape\nwait 1");
  EXPECT_EQ(State(), "LegacyMenuState");
  // In a match the key opens a popup, and pressed again it closes it; neither press may leave the
  // match.
  co_await PlayScript(
      "tap Play/Button\nwait 12\nkey Escape\nuntil CloseButton\nwait 1\nkey Escape\nwait 1");
  EXPECT_FALSE(FindObject("CloseButton"));
  EXPECT_EQ(State(), "GameplayState");
}

TEST_F(WholeWay, TheBackKeyLeadsToTheMenuAndThenOut) { Play(GoBackToTheMenu); }

// --- The other menu

Task<> ChooseStarAndPlay() {
  co_await PlayScript(
      "until Gallery/Button\nwait 0.5\ntap Gallery/Button\nuntil star_cell\nwait 0.5\ntap "
      "star_cell\n"
      "until Buttons/Select\nwait 0.5\ntap Buttons/Select\nuntil Gallery/Button\nwait 0.5");
  EXPECT_EQ(State(), "MainMenuState");
  // A choice made in the gallery must not leave the gallery behind as a place to go back to.
  EXPECT_FALSE(FindInScenes<client::Main>()->Fsm()->HasHistory());
  // Cancelling has to lead back to this menu and not to the other one, although both start the
  // same kind of search.
  co_await PlayScript(
      "tap Play/Button\nwait 0.7\ntap Cancel/Button\nuntil Gallery/Button\nwait 0.5");
  EXPECT_EQ(State(), "MainMenuState");
  co_await PlayScript("tap Play/Button\nwait 12");
  EXPECT_EQ(State(), "GameplayState");
}

TEST_F(WholeWay, WithStarLevelsThereIsAnotherMenu) {
  Play(ChooseStarAndPlay,
       AssetsWith("star_levels.json", R"("Enabled": \w+)", R"("Enabled": true)"));
}

// --- What goes wrong

// Without a token they pay with coins, but the server can't be reached.
Task<> PayWithoutNetwork() {
  co_await PlayScript("until Play/Button\nwait 1");
  // Set only once the menu is there, so that the login works and just the payment fails.
  client::Comm::Uri = "http://127.0.0.1:9";
  co_await PlayScript("tap Play/Button\nwait 3");
  EXPECT_EQ(State(), "LegacyMenuState");
  client::Comm::Uri = InsideAddress;
  co_await PlayScript("tap MainButtonContainer/Positive\nwait 1");  // the notice that says so
  // The second attempt has the server again and has to reach the match, which shows that the
  // failed one has left nothing locked.
  co_await PlayScript("tap Play/Button\nuntil Stage/Safe/Player1\nwait 1");
}

TEST_F(WholeWay, AFailedPaymentLeavesAMenuThatCanBeUsed) {
  // 100 coins and no tokens, so that playing has to be paid for with coins.
  Play(PayWithoutNetwork,
       AssetsWith("new_account.json", R"("Coins": [^}]*\})", R"("Coins": 100, "Tokens": {})"));
}

// With neither coins nor tokens the button to play leads to the store, and what is free there is enough.
Task<> FindCoinsAndPlay() {
  co_await PlayScript(
      "until Play/Button\nwait 1.5\ntap Play/Button\nwait 1\ntap chest_item\nwait 1.5\ntap 0.5 "
      "0.5");
  // Three rewards are shown one after the other, and each is tapped away.
  for (int reward = 0; reward < 3; ++reward) co_await PlayScript("wait 2\ntap 0.5 0.08");
  co_await PlayScript("wait 2\ntap Container/TrophyRoadMain\nwait 1\ntap Play/Button\nwait 12");
  EXPECT_EQ(State(), "GameplayState");
}

TEST_F(WholeWay, WhoeverRunsOutOfCoinsCanGoOn) {
  Play(FindCoinsAndPlay,
       AssetsWith("new_account.json", R"("Coins": [^}]*\})", R"("Coins": 0, "Tokens": {})"));
}

Task<> ReachTheMenu() { co_await PlayScript("until Play/Button\nwait 0.5"); }

TEST_F(WholeWay, BrokenAccountsArePutAside) {
  const std::string accounts = folder / "profile/accounts.db";
  // Written before the game opens. The stream is a temporary and closes at the end of this
  // statement, so the file is complete when Play() begins.
  std::ofstream(accounts) << std::string(5000, 'x');
  Play(ReachTheMenu);
  // Reaching the menu isn't enough: the unreadable file has to be kept under another name and not
  // deleted.
  EXPECT_TRUE(std::filesystem::exists(accounts + ".broken"));
}

// While they play, nobody answers any more; the result and the way back come all the same.
Task<> LoseServerInMatch() {
  co_await PlayScript("until Play/Button\nwait 1\ntap Play/Button\nwait 12");
  // Changed in the middle of the match, so that conceding, the result and the way out all have to
  // do without an answer.
  client::Comm::Uri = "http://127.0.0.1:9";
  lockstep::MatchRunner* match = lockstep::MatchRunner::Default();
  if (!match || !match->Simulation()) throw base::Error("No match");
  match->Simulation()->SendCommand(simulation::ConcedeCommand());
  // A late tap on the match's settings opens nothing over the result.
  co_await PlayScript(
      "until Safe/Self\ntap 0.5 0.86\nuntil Fit/Continue\nwait 2.5\ntap Fit/Continue\nwait 6");
  // Given back only after the result was left, because the menu is expected with the server in
  // reach again.
  client::Comm::Uri = InsideAddress;
  co_await PlayScript("until Play/Button\nwait 1");
  EXPECT_EQ(State(), "LegacyMenuState");
}

TEST_F(WholeWay, AMatchEndsWithoutTheServer) { Play(LoseServerInMatch); }

// --- The app begins anew

// As an answer of the server does it: before what is new has started.
Task<> RestartAndCheck() {
  Engine::CallLater([] { client::ServiceLocator::AppServices().RestartApp(); });
  // Lets the restart begin; otherwise the script could find the button of the menu that is about
  // to go.
  co_await NextFrame();
  co_await PlayScript("until Play/Button\nwait 1.5");
  EXPECT_EQ(State(), "LegacyMenuState");
  EXPECT_FALSE(Scenes::IsLoaded("Game"));
}

Task<> RestartDuringMatches() {
  co_await PlayScript("until Play/Button\nwait 1.5");
  // Twelve cases: the restart comes 0 to 4 or 60 frames after the way into a match has begun, or
  // as long after the menu's scene has been loaded on the way out.
  for (const bool leaving : {false, true})
    for (int frames : {0, 1, 2, 3, 4, 60}) {
      SCOPED_TRACE(frames);
      client::IGameHostService& host = client::ServiceLocator::GameHostService();
      // Held but not awaited, so that the transition is still under way when the restart cuts in.
      const Task<> coming = FindInScenes<client::Main>()->Fsm()->TransitionToStateAwaitable(
          Make<client::GameplayState>(host.GetLocalDevGameStartData(), false), true);
      if (leaving) {
        co_await Delay(2);
        host.QuitToMenu();
        while (!Scenes::IsLoaded("Main")) co_await NextFrame();
      }
      for (int i = 0; i < frames; ++i) co_await NextFrame();
      co_await RestartAndCheck();
    }
}

TEST_F(WholeWay, ARestartLeavesNothingOfAMatch) { Play(RestartDuringMatches); }

// --- The first time

Task<> LeaveTutorial() {
  // Long enough for a new player to be in the tutorial's match, which is then left before its end.
  co_await PlayScript("wait 8");
  EXPECT_EQ(State(), "GameplayState");
  client::ServiceLocator::GameHostService().QuitToMenu();
  co_await PlayScript("until CloseButton\nwait 2.5\ntap CloseButton\nuntil Name\nwait 1");
  EXPECT_EQ(State(), "LegacyMenuState");
  // A Ref turns false once its object is gone, which is how the check below sees that the editor
  // has closed.
  const Ref<client::PlayerProfileEditorScreen> editor =
      FindInScenes<client::PlayerProfileEditorScreen>();
  if (!editor) throw base::Error("No profile editor");
  editor->Object().FindInChildren<TextInput>()->SetText("Mila");
  co_await PlayScript("tap MainButton\nwait 2");
  EXPECT_FALSE(editor);
  EXPECT_EQ(FindObject("top_bar")->FindByPath("Bar/Content/Texts/Name")->Find<Label>()->Text(),
            "Mila");
}

Task<> WaitForNetwork() {
  // Out of reach from the beginning: the app has to stay at its preloader for 30 seconds and then
  // go on by itself, without a tap or a restart.
  client::Comm::Uri = "http://127.0.0.1:9";
  co_await PlayScript("until Login/Main\nwait 30");
  EXPECT_EQ(State(), "PreloaderState");
  client::Comm::Uri = InsideAddress;
  co_await PlayScript("until Play/Button\nwait 1");
  EXPECT_EQ(State(), "LegacyMenuState");
  EXPECT_FALSE(FindObject("preloader_error"));
}

TEST_F(WholeWay, BeginsAsSoonAsThereIsANetwork) { Play(WaitForNetwork); }

TEST_F(WholeWay, AfterTheTutorialPlayersLearnMoreAndChooseTheirName) {
  isNewPlayer = true;
  Play(LeaveTutorial);
}

// Taps the tray, pulls the sling, confirms and continues, whatever is asked.
Task<> PlayTheTutorial() {
  // Different places to pull to, used in turn. If a shot from one of them achieves nothing, the
  // next round tries another; round 11 begins again with 0.5.
  constexpr float Pulls[] = {0.5f,  0.62f, 0.38f, 0.56f, 0.74f, 0.44f,
                             0.26f, 0.68f, 0.32f, 0.53f, 0.47f};
  co_await PlayScript("wait 5");
  // Every round does all the deeds blindly, whether or not they are asked for. The limit of 300
  // rounds ends a lesson that never lets go, and the check of the state below then fails.
  for (int round = 0; round < 300 && State() != "LegacyMenuState"; ++round)
    co_await PlayScript(
        "tap 0.46 0.083\nwait 0.6\npress 0.5 0.3\nmove " + std::to_string(Pulls[round % 11]) +
        " 0.17 0.25\nrelease\nwait 1.1\ntap 0.911 0.08\nwait 1.1\ntap 0.5 0.05\nwait 0.2");
  EXPECT_EQ(State(), "LegacyMenuState");
  // Both the device and the player's data have to know that the lesson is done.
  EXPECT_TRUE(client::LocalStorage::SkipTutorial());
  EXPECT_TRUE(client::ServiceLocator::DynamicGameData().GetTutorialComplete());
  EXPECT_FALSE(FindObject("TutorialDirector"));
  EXPECT_EQ(Time::Scale(), 1);
}

TEST_F(WholeWay, TheTutorialLeadsWhoeverPlaysIntoTheMenu) {
  isNewPlayer = true;
  Play(PlayTheTutorial);
}

}  // namespace
}  // namespace game
