/*
 * Two ways to open the result on made-up data. The first tester composes a GameOverScreenData in
 * code and opens it through the screen manager, as ScreenType::GameOver. The second completes its
 * own data once in fill, when it starts, and then instantiates the normal or the solo screen below
 * itself. It does so when its operation is called or when a match ends, and it concedes a match as
 * soon as that starts, to get there.
 */
#include "client/flow/versus/game_over_tester.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/time_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "lockstep/session/match_simulation.h"
#include "simulation/schema/commands.h"

namespace client {
namespace {

// Seats double as indices of the scores: First owns Scores[0] and Second owns Scores[1].
constexpr lockstep::PlayerHandle First = lockstep::PlayerHandle::OfSeat(0);
constexpr lockstep::PlayerHandle Second = lockstep::PlayerHandle::OfSeat(1);

}  // namespace

namespace GameOver {

// Both testers have the same class name, so each is registered with its namespace in front.
REGISTER_TYPE(GameOverTester, "GameOver.GameOverTester")

void GameOverTester::Describe(Type<GameOverTester>& type) {
  type.Operation("ShowGameOver", &GameOverTester::ShowGameOver);
}

void GameOverTester::ShowGameOver() {
  const int64_t now = TimeUtils::EpochMilliseconds();
  // This writes to the game data that the service hands out, not to a private copy. The modules,
  // the trophy road and its streak may each be absent, and then nothing is written.
  if (const auto modules = ServiceLocator::DynamicGameData().ModulesData())
    if (modules->TrophyRoad && modules->TrophyRoad->OnFire)
      modules->TrophyRoad->OnFire->EndsAt = now + timeRemaining;

  GameOverScreenData data;
  data.LocalPlayerVersusInfo = {.BoosterType = BoosterType::Exploder, .Name = "You"};
  data.RemotePlayerVersusInfo = {.BoosterType = BoosterType::BouncingBooster, .Name = "Him"};
  // The streak after the match ends later than the one written above by the time won: with the
  // defaults, now + 10010 against now + 10000.
  data.OnFireData = OnFire{.MaxWins = 3,
                           .Wins = winStreakAmount,
                           .EndsAt = now + timeRemaining + timeAmountToAdd,
                           .MaxEndsAt = maxTimeRemaining};
  auto& resolution = data.GameResolutionState;
  resolution.Scores[0] = 10;
  resolution.Scores[1] = 1000;
  // First wins in both cases. For a Defeat with no match running, the screen takes the local
  // player to be the Loser, so "You" gets seat 1 and its score of 1000.
  resolution.Winner = First;
  resolution.Loser = Second;
  if (isWinning) {
    data.ResolutionType = GameOverResolutionType::Victory;
    data.HasOpponentLeft = true;  // with so many more points
    data.Rewards = {{RewardType::Trophies, 20, timeRemaining > 0 ? "2" : ""},
                    {RewardType::OnFire, timeAmountToAdd, ""}};
  } else {
    data.ResolutionType = GameOverResolutionType::Defeat;
    data.Rewards = {{RewardType::Coins, 5, ""}, {RewardType::Trophies, -20, ""}};
  }
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  // Hidden first, so that calling the operation again doesn't show the result on top of an open
  // one.
  screens.HideScreen(ScreenType::GameOver);
  screens.ShowScreen(ScreenType::GameOver, data);
}

}  // namespace GameOver

namespace Tester {

REGISTER_TYPE(GameOverTester, "Tester.GameOverTester")

void GameOverTester::Describe(Type<GameOverTester>& type) {
  type.Operation("ShowScreen", &GameOverTester::ShowScreen);
}

// Filled by position, so the order has to follow the fields of GameOverScreenData. HasOpponentLeft
// isn't passed and keeps its default.
GameOverScreenData GameOverFakeData::ToScreenData() const {
  return {ResolutionType,
          Rewards,
          ObjectiveTrackerType,
          LocalPlayerVersusInfo.ToInfo(),
          RemotePlayerVersusInfo.ToInfo(),
          OnFireData,
          GameResolutionState};
}

void GameOverTester::OnStarted() {
  // Runs before the subscriptions, so that the data is complete by the time an event can show it.
  fill();
  SubscribeToMatch<simulation::EventGameStateChanged>(*this, [](const auto& e) {
    // A match that runs is given up, so that its result comes at once.
    if (e.State == simulation::GameState::Started)
      e.Game->SendCommand(simulation::ConcedeCommand());
  });
  SubscribeToMatch<simulation::EventGameOver>(*this, [this](const auto&) { ShowScreen(); });
}

void GameOverTester::fill() {
  const IDynamicGameData& game = ServiceLocator::DynamicGameData();
  // Each player draws an avatar separately, so two may get the same one. If none is returned, the
  // id already set stays.
  for (VersusInfoFakeData* player :
       {&data.LocalPlayerVersusInfo, &data.RemotePlayerVersusInfo, &soloData.PlayerInfo})
    if (const UserAvatar* avatar = game.GetRandomUserAvatar()) player->PlayerAvatarId = avatar->Id;

  const bool isWon = localPlayerScore > remotePlayerScore;
  const bool isDraw = localPlayerScore == remotePlayerScore;
  data.ResolutionType = isDraw  ? GameOverResolutionType::Draw
                        : isWon ? GameOverResolutionType::Victory
                                : GameOverResolutionType::Defeat;
  auto& resolution = data.GameResolutionState;
  resolution.Scores[0] = localPlayerScore;
  resolution.Scores[1] = remotePlayerScore;
  // At equal scores, such as 3 and 3, isWon is false and Second is named as Winner. Readers have
  // to check for the draw before they trust Winner.
  resolution.Winner = isWon ? First : Second;
  resolution.Loser = isWon ? Second : First;
  resolution.Draw = isDraw;
  // Reaching the goal exactly is a Victory: 10 of 10 wins, 9 of 10 doesn't.
  soloData.Resolution = soloData.PlayerScore >= soloData.GoalScore ? GameOverResolutionType::Victory
                                                                   : GameOverResolutionType::Defeat;
}

void GameOverTester::ShowScreen() {
  // The tester owns the screen it made; without this, each call would leave the former one below
  // the new one.
  if (currentScreen) currentScreen->Object().Destroy();
  SceneObject* parent = &Object();
  if (isSolo) {
    currentScreen = Instantiate(soloGameOverScreen, parent);
    currentScreen->SetUserObject(soloData.ToProperties());
  } else {
    currentScreen = Instantiate(gameOverScreen, parent);
    currentScreen->SetUserObject(data.ToScreenData());
  }
  // Shown only after SetUserObject has filled it, whichever kind it is.
  currentScreen->Show();
}

}  // namespace Tester
}  // namespace client
