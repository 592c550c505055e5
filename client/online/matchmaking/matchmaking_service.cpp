/*
 * Runs one search at a time through a RelayMatchmaking and follows its match until the game is
 * over. FindMatch sets up a fresh search, simulation events report when the match begins or ends,
 * and Update watches for an opponent who never begins. `startedGame` divides the two halves:
 * before it is set, a lost opponent calls the match off and counts as a failure; afterwards it
 * doesn't. KillServices is the common way out and may be called repeatedly.
 */
#include "client/online/matchmaking/matchmaking_service.h"

#include "base/log.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/match/match_analytics_events.h"
#include "client/match/versus_data.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/game_data/i_game_data_provider.h"
#include "client/online/host/i_game_host_service.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

// The settings are copied, but the game data is kept by reference and must outlive this service.
MatchmakingService::MatchmakingService(const MatchmakingServiceConfig& settings, Component&,
                                       IDynamicGameData& gameData)
    : config(settings), dynamicGameData(gameData) {}

// --- Searching

void MatchmakingService::FindMatch(IListener& listener, bool isVsBot) {
  // Has to come before `failures` is read: it ends the former search, which may itself count as a
  // failure. After two in a row, the third search is for a bot.
  Setup();
  matchmaking->FindMatch(listener, isVsBot || failures >= MostFailures);
}

void MatchmakingService::Setup() {
  // Also clears the event listeners, so it must run before the subscriptions below.
  KillServices();
  simEventListener.Subscribe<simulation::EventGameOver>([this](const auto&) { KillServices(); });
  simEventListener.Subscribe<simulation::EventPlayersReady>(
      [this](const auto&) { ReportGameStart(); });
  simEventListener.SubscribeCallback<lockstep::CallbackGameStarted>([](const auto&) {
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::StateError);
  });
  // The runner leaves the room right after this. A match that never began isn't a lost one.
  simEventListener.SubscribeCallback<lockstep::CallbackGameDestroyed>([this](const auto& end) {
    if (!end.Error.empty() && !startedGame) KillServices();
  });

  // Only logged: the search is set up all the same.
  if (config.Rooms.AppId.empty()) base::Log::Write(base::LogKind::Error, "AppId not set");
  if (!runtimeConfig) {
    const auto assets = MatchAssets();
    const auto idOf = [&](const std::string& name) {
      if (const lockstep::SimAsset* asset = assets->FindByName(name)) return asset->Id;
      throw base::Error("The settings of matchmaking name an unknown asset '" + name + "'");
    };
    runtimeConfig = std::make_shared<simulation::RuntimeConfig>();
    runtimeConfig->Map = idOf(config.Map);
    runtimeConfig->SimulationConfig = idOf(config.SimulationConfig);
  }
  matchmaking = Make<RelayMatchmaking>(RelayMatchmaking::Owner{
      .RoomInfoReady = [this](std::shared_ptr<RoomInfo> info) { roomInfo = std::move(info); },
      .GameCanceled = [this](const std::string& userId) { OnGameCanceled(userId); }});
  matchmaking->Initialize(config.Rooms, runtimeConfig);
  // Reset this late because KillServices above still needs the former match's value, or a match
  // that had begun would count as a failure.
  startedGame = false;
}

// On success the matchmaking object stays, without event listeners, until the next KillServices.
bool MatchmakingService::CancelMatchmaking() {
  if (!matchmaking || !matchmaking->CancelMatchmaking()) return false;
  simEventListener.ClearListeners();
  AnalyticsManager::LogEvent(MatchMakingCancelledAnalyticsEvent());
  return true;
}

// Leaves the room alone: the match may still run in it.
void MatchmakingService::KillServices() {
  if (matchmaking) {
    // Asked before Destroy. As the pointer is null afterwards, a second call doesn't count the
    // same search twice.
    if (matchmaking->HasOpponent() && !startedGame) ++failures;
    matchmaking->Destroy();
  }
  matchmaking = nullptr;
  simEventListener.ClearListeners();
}

void MatchmakingService::Update() {
  if (matchmaking) matchmaking->Update();
  // Real seconds in one stretch: as soon as the condition fails, the count starts again from 0.
  waited = waitsForOpponent() ? waited + Time::Delta(Clock::Real) : 0;
  // A count above 0 means that waitsForOpponent was true just now, so `matchmaking` isn't null in
  // OnGameCanceled.
  if (waited > LongestWait) OnGameCanceled("");
}

// --- The match

// This game shows both players, and has loaded all that it needs.
bool MatchmakingService::waitsForOpponent() const {
  const IGameHostService& host = ServiceLocator::GameHostService();
  // The start data is followed only once the host is playing. Against a bot there is nobody to
  // wait for.
  return !startedGame && IsMatched() && host.IsPlaying() && !host.GameStartData()->VsBot;
}

void MatchmakingService::ReportGameStart() {
  // Set before the early return below, so that an onboarding match counts as begun too and ends
  // the row of failures.
  startedGame = true;
  failures = 0;
  const auto record = ServiceLocator::GameHostService().GameStartData();
  if (record && record->GameConfigurationType == GameConfigurationType::Onboarding) return;
  const auto modules = dynamicGameData.ModulesData();
  Models::GameStartData report;
  report.ArenaID = roomInfo ? roomInfo->CurrentArenaId : "";
  report.MapID = modules ? modules->GetMatchmakingMapId() : "";
  report.BoosterType = static_cast<int32_t>(LocalStorage::LastSelectedBooster());
  if (record) {
    report.GameID = record->GameID;
    report.VsBot = record->VsBot;
    if (record->VsBot)
      report.BotBoosterType = static_cast<int32_t>(record->VersusData->RemotePlayer.BoosterType);
  }
  // Throws std::bad_cast if the game data object isn't an IGameDataProvider as well.
  dynamic_cast<IGameDataProvider&>(dynamicGameData).ReportGameStart(report, {});
}

// The opponent has left a room in which there were two, or is there and never begins.
void MatchmakingService::OnGameCanceled(const std::string&) {
  if (startedGame || !matchmaking->IsMatched()) return;  // the match, or the search, goes on
  // This and the listener are fetched now because KillServices lets go of `matchmaking`. The
  // listener is told last, when no search is left here.
  const bool isHandedOver = matchmaking->IsHandedOver();
  const Ref<IListener> listener(matchmaking->Listener());
  matchmaking->CallOff();
  KillServices();
  if (isHandedOver)
    quitOnceItListens();
  else if (listener)
    listener->OnMatchError(FailedText);
}

// The match's state listens once it has begun the match. Before that nobody would hear it, and the
// player would stay on an empty board.
Task<> MatchmakingService::quitOnceItListens() {
  const Task<> waiting = WaitUntil([] { return ServiceLocator::GameHostService().IsPlaying(); });
  co_await waiting;
  EventBus::OnGameSceneReady.Raise();
  ServiceLocator::GameHostService().QuitToMenu(FailedText);
}

// --- The app's life

void MatchmakingService::OnApplicationPause(bool isPaused) {
  // Passes on the beginning of a pause but not its end, and only during a match that has begun.
  // Likewise, OnApplicationFocus passes on just the return.
  if (matchmaking && startedGame && isPaused) matchmaking->OnApplicationPause();
}

void MatchmakingService::OnApplicationFocus(bool hasFocus) {
  if (matchmaking && startedGame && hasFocus) matchmaking->OnApplicationFocus();
}

}  // namespace client
