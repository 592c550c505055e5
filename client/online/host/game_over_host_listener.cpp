/*
 * Carries a finished match from its game over event to the result screen. The outcome is copied
 * from the frame into members and written into a report; a tutorial then answers itself, while
 * other matches ask the backend, and both paths meet in OnGameOverResultsResponse, which logs the
 * end and shows the screen. A match number, raised whenever a match starts or is left, tells late
 * answers and delays that their match is over.
 */
#include "client/online/host/game_over_host_listener.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/match/game_over_screen_data.h"
#include "client/match/match_analytics_events.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "client/match/versus_data.h"
#include "client/online/game_data/i_game_data_provider.h"
#include "client/online/host/game_over_report.h"
#include "client/online/host/trophy_road_facts.h"
#include "client/online/rooms/relay_client.h"
#include "client/online/rooms/room_client.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

using protocol::GameOverReportData;
using protocol::GameOverResponseData;

GameOverHostListener::GameOverHostListener(float secondsBeforeGameOver,
                                           std::function<void(std::string error)> endGame)
    : delayBeforeGameOver(secondsBeforeGameOver), gameEnded(std::move(endGame)) {}

// --- From match to match

void GameOverHostListener::OnGameStarted(std::shared_ptr<GameStartData> data,
                                         IDynamicGameData& gameData, const GameModeInfo& modeInfo) {
  // Clears what an earlier match left even if nobody announced its end: its subscriptions go
  // before new ones are added.
  OnGameEnded();
  gameStartData = std::move(data);
  dynamicGameData = &gameData;
  analyticName = modeInfo.AnalyticName;
  SubscribeToMatch(*this, &GameOverHostListener::OnGameOver);
  EventBus::AwaitShowGameOver.Add(this, &GameOverHostListener::AwaitGameOverEvent);
  statisticsCollector.Start();
}

void GameOverHostListener::OnGameEnded() {
  Unsubscribe();
  // Answers and delays under way kept the old number and now do nothing: a report sent in match 3
  // is ignored once this makes it 4.
  ++match;
  awaitShowGameOverEvent = isShowGameOverReceived = false;
  showGameOverScreen = {};
}

// Called alone, this leaves the match number and a held-back screen as they are, so an answer
// already on its way is still shown.
void GameOverHostListener::Unsubscribe() {
  UnsubscribeFromMatch(*this);
  EventBus::AwaitShowGameOver.Remove(this, &GameOverHostListener::AwaitGameOverEvent);
  EventBus::Tutorial::ShowGameOver.Remove(this, &GameOverHostListener::ShowGameOver);
}

void GameOverHostListener::Destroy() {
  OnGameEnded();
  statisticsCollector.Dispose();
}

// --- The tutorial may hold the result back

void GameOverHostListener::AwaitGameOverEvent() {
  awaitShowGameOverEvent = true;
  // Removed first, so that a repeated request to wait doesn't leave two subscriptions.
  EventBus::Tutorial::ShowGameOver.Remove(this, &GameOverHostListener::ShowGameOver);
  EventBus::Tutorial::ShowGameOver.Add(this, &GameOverHostListener::ShowGameOver);
}

// The release may come before the match is over or after it. Before, the flag lets finishTutorial
// go straight on; after, the held-back screen is shown here. The exchange empties the member
// before the call, so a second release shows nothing.
void GameOverHostListener::ShowGameOver() {
  isShowGameOverReceived = true;
  if (const auto show = std::exchange(showGameOverScreen, {})) show();
}

// --- The end

void GameOverHostListener::OnGameOver(const simulation::EventGameOver& e) {
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Settings);
  const simulation::Frame& frame = VerifiedFrame(*e.Game);
  startingPlayerForAnalytics = frame.Global().StartingPlayer.Seat();
  // A copy, since MakeGameOverReport writes Draw into it and showScreen still needs it once the
  // answer is there.
  gameResolutionState = frame.Global().GameResolutionState;
  localPlayer = PlayerUtils::GetLocalHumanPlayerRef(frame);
  objectiveTrackerType = frame.GameConfig().ObjectiveTrackerType;
  GameOverReportData report =
      MakeGameOverReport(e, gameResolutionState, PlayerUtils::GetLocalHumanPlayerRef(frame).Seat());

  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().GameOver.BubblesDisappearing);
  ServiceLocator::MusicService().Stop(true);

  report.arena_id = dynamicGameData->GetCurrentArena();
  switch (gameStartData->GameConfigurationType) {
    case GameConfigurationType::Onboarding:
      return finishTutorial(std::move(report));
    case GameConfigurationType::Pvp: {
      const MatchRoom* room = RelayClient::Client ? RelayClient::Client->CurrentRoom() : nullptr;
      // Without a room there is no name to report under, so the match ends with no report and no
      // result screen.
      if (!room) {
        Brackwenlog::LogError("We are not in a room, but we got a game over event!");
        return gameEnded("");
      }
      report.game_id = room->Name;
      return reportToBackend(std::move(report));
    }
    case GameConfigurationType::LocalDev:
      report.game_id = "test";
      return reportToBackend(std::move(report));
  }
}

void GameOverHostListener::finishTutorial(GameOverReportData report) {
  report.game_id = GameStartData::tutorialName;
  GameOverResponseData answer;
  answer.resolution = report.resolution;
  auto show = [this, report, answer] { OnGameOverResultsResponse(report, answer); };
  // Held back only if asked to wait and not yet released; with both flags set the result is shown
  // at once.
  if (awaitShowGameOverEvent && !isShowGameOverReceived) {
    showGameOverScreen = std::move(show);
    return;
  }
  awaitShowGameOverEvent = isShowGameOverReceived = false;
  show();
}

void GameOverHostListener::reportToBackend(GameOverReportData report) {
  const auto goOn = [self = Ref(this), of = match, report](const GameOverResponseData& answer) {
    if (self && self->match == of) self->OnGameOverResultsResponse(report, answer);
  };
  // Without an answer the player still sees how it ended, and has a way out.
  const auto goOnAlone = [goOn, report] {
    GameOverResponseData answer;
    answer.resolution = report.resolution;
    goOn(answer);
  };
  dynamic_cast<IGameDataProvider&>(*dynamicGameData).ReportGameEnd(report, goOn, goOnAlone);
}

void GameOverHostListener::OnGameOverResultsResponse(const GameOverReportData& report,
                                                     const GameOverResponseData& answer) {
  logEnd(report, answer);
  showScreen(answer);
}

void GameOverHostListener::logEnd(const GameOverReportData& report,
                                  const GameOverResponseData& answer) {
  const TrophyRoadFacts road(*dynamicGameData);
  const auto user = dynamicGameData->UserData();
  AnalyticsManager::LogEvent(GameEndAnalyticsEvent(
      *gameStartData, &report, statisticsCollector.Stats, road.OnFire ? &*road.OnFire : nullptr,
      user ? user->MatchMakingRating : 0, startingPlayerForAnalytics == 0, analyticName,
      road.BracketId, road.SeasonId, answer.MMR, answer.EloDelta, report.UserInitialHealth,
      report.OpponentInitialHealth, report.UserHealth, report.OpponentHealth));
  // Only after the event above, which reads its Stats.
  statisticsCollector.Dispose();
  const auto& conversions = GameEndedConversionAnalyticsEvent::GameNumbersToFireOn;
  if (user && std::ranges::find(conversions, user->GamesPlayed) != conversions.end())
    AnalyticsManager::LogEvent(GameEndedConversionAnalyticsEvent(user->GamesPlayed));
}

simulation::GameResolutionState AsTold(simulation::GameResolutionState state,
                                       lockstep::PlayerHandle localPlayer,
                                       GameOverResolutionType told) {
  if (!localPlayer || told == GameOverResolutionType::Draw) return state;
  state.Winner = localPlayer;
  state.Loser = lockstep::PlayerHandle::OfSeat(1 - localPlayer.Seat());
  // Seat 1 told Defeat: Winner is first 1 and Loser 0, and the swap makes Winner 0 and Loser 1.
  if (told == GameOverResolutionType::Defeat) std::swap(state.Winner, state.Loser);
  return state;
}

Task<> GameOverHostListener::showScreen(GameOverResponseData answer) {
  GameOverScreenData data;
  data.LocalPlayerVersusInfo = gameStartData->VersusData->LocalPlayer;
  // A progress of 100 with a reward of 8 trophies becomes 108. This has to run before the rewards
  // are moved out below.
  for (const protocol::RewardContainer& reward : answer.rewards)
    if (reward.type == protocol::RewardType::Trophies)
      data.LocalPlayerVersusInfo.Progress += reward.quantity;
  data.RemotePlayerVersusInfo = gameStartData->VersusData->RemotePlayer;
  data.GameResolutionState = AsTold(gameResolutionState, localPlayer, answer.resolution);
  // The backend gives the win although the simulation saw a surrender, a draw or another winner.
  // This asks gameResolutionState and not the copy in data, which AsTold has already made agree
  // with the backend.
  data.HasOpponentLeft = answer.resolution == GameOverResolutionType::Victory &&
                         (gameResolutionState.IsSurrender || gameResolutionState.Draw ||
                          gameResolutionState.Winner != localPlayer);
  data.ResolutionType = answer.resolution;
  data.Rewards = std::move(answer.rewards);
  data.ObjectiveTrackerType = objectiveTrackerType;
  data.OnFireData = TrophyRoadFacts(*dynamicGameData).OnFire.value_or(OnFire());

  const int of = match;
  co_await Delay(delayBeforeGameOver);
  // The match may have been left or replaced during the delay, and its result would then wipe out
  // the screens of what came next.
  if (match != of) co_return;
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  screens.DestroyAllScreens();
  screens.ShowScreen(ScreenType::GameOver, std::move(data));
}

}  // namespace client
