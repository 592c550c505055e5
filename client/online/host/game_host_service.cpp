/*
 * Takes a match from its record to its end. PrepareToInitializeGame completes the record, keeps it
 * as gameStartData and readies the game over listener; InitializeGame then clears the screens and
 * adds the initializer that starts the simulation, remote for Pvp and local otherwise. Both ways
 * out, the listener's callback and QuitToMenu, meet in endGame, which raises gameEnded. Activate
 * must come first, because it makes the scene object that carries the initializers. The tutorial
 * and the developers' matches get their records from the two builders at the end.
 */
#include "client/online/host/game_host_service.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/guid.h"
#include "client/match/bubble_set.h"
#include "client/match/match_analytics_events.h"
#include "client/match/player_utils.h"
#include "client/match/special/knick_knacks_helper_engine_side.h"
#include "client/match/versus_data.h"
#include "client/online/host/game_initializer.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/trophy_road_facts.h"
#include "client/online/matchmaking/relay_matchmaking.h"
#include "client/presentation/i_screen_manager.h"
#include "simulation/play/match_setup.h"

namespace client {

// The listener's callback captures this, so the service must stay where it is while the listener
// can still call it.
GameHostService::GameHostService(const GameHostConfig& settings, IDynamicGameData& gameData)
    : config(settings),
      dynamicGameData(gameData),
      gameOverListener(settings.DelayBeforeGameOverScreen,
                       [this](std::string error) { endGame(std::move(error)); }) {}

void GameHostService::Activate() {
  context = SceneObject::New("[GameHostServiceContext]");
  context->OutliveScenes();
  if (config.DevMode) startDevMatch();
}

void GameHostService::Deactivate() {
  if (tutorial) tutorial->Abandon();
  tutorial.reset();
  if (context) context->Destroy();
  context = nullptr;
  gameOverListener.Destroy();
}

// --- From a record to a match

void GameHostService::PrepareToInitializeGame(std::shared_ptr<client::GameStartData> data) {
  // Comes first, because the steps below read gameStartData, which configure sets.
  configure(std::move(data));
  const bool isTutorial = gameStartData->GameConfigurationType == GameConfigurationType::Onboarding;
  const auto modules = dynamicGameData.ModulesData();
  gameStartData->PlayingMapName = isTutorial ? client::GameStartData::tutorialName
                                  : modules  ? modules->GetMapName()
                                             : "";
  startGameOverFlow();
  // The tutorial logs no start event here; it gets a director for its lesson instead.
  if (!isTutorial) return logStart();
  tutorial = Make<TutorialDirector>();
  tutorial->Init(*config.TutorialConfig, gameStartData->GameID,
                 dynamicGameData.GetTutorialComplete());
}

// Completes the caller's record in place, through the shared pointer. Its Config must be set. The
// tracker type is written there because startGameOverFlow and logStart look up the game mode by
// it.
void GameHostService::configure(std::shared_ptr<client::GameStartData> data) {
  data->Config->ObjectiveTrackerType = data->GetObjectiveTrackerType();
  if (const auto tracker = data->GetObjectiveTrackerConfig())
    data->ScoreboardType = tracker->ScoreboardType;
  // Reports and the result read these, whoever made the record.
  if (!data->UserData) data->UserData = dynamicGameData.UserData();
  // The game data may have none either, and an empty one spares later readers a null check.
  if (!data->UserData) data->UserData = std::make_shared<UserData>();
  if (!data->VersusData) data->VersusData = std::make_shared<VersusData>();
  gameStartData = std::move(data);
}

void GameHostService::startGameOverFlow() {
  gameOverListener.OnGameStarted(
      gameStartData, dynamicGameData,
      config.GameModesInfo->GetGameModeInfo(gameStartData->Config->ObjectiveTrackerType));
}

// Needs configure to have run: VersusData is read here without a check.
void GameHostService::logStart() const {
  const TrophyRoadFacts road(dynamicGameData);
  const client::GameStartData& data = *gameStartData;
  AnalyticsManager::LogEvent(GameStartAnalyticsEvent(
      data, road.MapId, data.VersusData->LocalPlayer.BoosterType,
      data.VersusData->RemotePlayer.BoosterType,
      config.GameModesInfo->GetGameModeInfo(data.Config->ObjectiveTrackerType).AnalyticName,
      road.BracketId, road.SeasonId, data.MSToFindMatch));
}

void GameHostService::InitializeGame() {
  // Set before the check below, so IsPlaying is true even when the match isn't started, until
  // endGame clears it.
  isPlaying = true;
  // Its error screen has taken over.
  if (RelayMatchmaking::matchDisconnected) return;
  ServiceLocator::ScreenManagerService().DestroyAllScreens();
  const bool isOnline = gameStartData->GameConfigurationType == GameConfigurationType::Pvp;
  ServiceLocator::MusicService().ChangeTrack(Track::Game);
  if (isOnline)
    startMatch<RemoteGameInitializer>();
  else
    startMatch<LocalGameInitializer>();
}

template <class Initializer>
void GameHostService::startMatch() {
  // One whose match never began would send its players into this one.
  if (initializer) initializer->DestroyNow();
  initializer = context->Add<Initializer>();
  initializer->Initialize(gameStartData);
}

// Goes past PrepareToInitializeGame and InitializeGame, so no start event is logged, no screens
// are destroyed and isPlaying isn't touched. The match waits until the bubbles' config has loaded.
Task<> GameHostService::startDevMatch() {
  configure(GetLocalDevGameStartData());
  co_await ServiceLocator::BubbleSetService().BubbleSet().LoadBubblesConfig();
  if (config.InitializeGameOverHostListener) startGameOverFlow();
  startMatch<LocalGameInitializer>();
}

void GameHostService::QuitToMenu(std::string withError) { endGame(std::move(withError)); }

// The event comes last: whoever handles it finds isPlaying false and the tutorial gone, and can
// begin the next match without this method wiping its state afterwards. gameStartData is kept, so
// the last record can still be read.
void GameHostService::endGame(std::string error) {
  gameOverListener.OnGameEnded();
  if (tutorial) tutorial->Cancel();
  tutorial.reset();
  isPlaying = false;
  gameEnded.Raise(std::move(error));
}

// --- Records of its own

std::shared_ptr<GameStartData> GameHostService::GetLocalDevGameStartData() {
  const std::string& path = config.DevModeGameStartDataHolderPath();
  const auto holder = Resources::Load<GameStartDataHolder>(path);
  if (!holder)
    throw base::Error(base::ErrorKind::KeyNotFound, "There is no developers' match at " + path);
  // This is the holder's own record, not a copy, so the VersusData set below replaces the one it
  // had.
  const std::shared_ptr<client::GameStartData> data = holder->Data;
  const auto user = dynamicGameData.UserData();
  const auto infoOf = [&](const simulation::RuntimePlayer& player) {
    VersusPlayerInfo info;
    info.Name = player.PlayerName.value_or("");
    info.BoosterType = static_cast<BoosterType>(player.SelectedBooster);
    info.LeagueID = LeagueID::Starter;
    // Both sides get the user's avatar, as infoOf doesn't tell them apart.
    info.AvatarId = user ? user->ProfileImage : "";
    return info;
  };
  data->VersusData = std::make_shared<VersusData>();
  data->VersusData->LocalPlayer = infoOf(data->Players.at(0));
  data->VersusData->RemotePlayer = infoOf(data->Players.at(1));
  data->VersusData->GameModTypes = data->GameConfig()->GameMods;
  return data;
}

std::shared_ptr<GameStartData> GameHostService::GetTutorialGameStartData() {
  if (!config.TutorialGameStartData)
    throw base::Error("The game host's settings name no tutorial match");
  const client::GameStartData& authored = *config.TutorialGameStartData->Data;
  const auto user = dynamicGameData.UserData();
  // The level of the local player's booster serves both sides: if it is 3, the rival's booster is
  // made for level 3 as well.
  const int32_t level = dynamicGameData.GetBoosterCurrentLevel(
      static_cast<BoosterType>(authored.Players.at(0).SelectedBooster));

  const simulation::GameConfig& mode = *authored.GameConfig()->Settings;
  // Takes just the booster from the authored player; the name, booster config and knick-knacks are
  // made anew.
  const auto playerLike = [&](const simulation::RuntimePlayer& model, const char* name,
                              bool isBot) {
    const auto booster = static_cast<BoosterType>(model.SelectedBooster);
    simulation::RuntimePlayer player;
    simulation::SetBooster(
        player, booster,
        PlayerUtils::GeneratePlayerBoosterConfig(booster, level, dynamicGameData, isBot));
    player.PlayerName = name;
    player.KnickKnackConfigs = KnickKnacksHelperEngineSide::GetKnickKnackConfigs(mode);
    player.AutoLoadBubbles = true;  // whatever the player has chosen: the lessons begin with it
    return player;
  };
  simulation::RuntimePlayer local = playerLike(authored.Players.at(0), "You", false);
  if (user) {
    local.PlayerAvatarId = user->ProfileImage;
    local.PlayerBackendId = user->user_id;
  }
  simulation::RuntimePlayer rival = playerLike(authored.Players.at(1), "Rival", true);
  rival.PlayerBackendId = "anon_0";
  // playerLike doesn't carry the bot's settings over, so they are copied here.
  rival.BotConfig = authored.Players[1].BotConfig;

  auto data = std::make_shared<client::GameStartData>();
  data->SceneTransitionType = SceneTransitionType::Star;
  *data->UIConfig = *authored.UIConfig;
  data->VsBot = authored.Config->PlayVsAI;
  data->Config = authored.Config;
  data->GameConfigurationType = GameConfigurationType::Onboarding;
  data->GameID = NewGuid();
  // Index 0 is the local player and 1 the rival. Both locals are given away here, so the lines
  // below read data->Players instead.
  data->Players = {std::move(local), std::move(rival)};
  // May be null here; configure fills it in when the match is prepared.
  data->UserData = user;

  const auto modules = dynamicGameData.ModulesData();
  const auto road = modules ? modules->TrophyRoad : nullptr;
  const UserAvatar* avatar = dynamicGameData.GetRandomUserAvatar();
  data->VersusData = std::make_shared<VersusData>();
  VersusPlayerInfo& you = data->VersusData->LocalPlayer;
  you.Name = "You";
  you.BoosterType = static_cast<BoosterType>(data->Players[0].SelectedBooster);
  // The modules, road, active season or league may be missing; the first gap gives Starter.
  you.LeagueID = road && road->ActiveSeason && road->ActiveSeason->League
                     ? road->ActiveSeason->League->Id
                     : LeagueID::Starter;
  you.AvatarId = user ? user->ProfileImage : "";
  you.Progress = road ? road->Progress() : 0;
  VersusPlayerInfo& other = data->VersusData->RemotePlayer;
  other.Name = "Rival";
  other.BoosterType = static_cast<BoosterType>(data->Players[1].SelectedBooster);
  other.LeagueID = LeagueID::Starter;
  other.AvatarId = avatar ? avatar->Id : "";
  data->VersusData->GameModTypes = data->GameConfig()->GameMods;
  return data;
}

}  // namespace client
