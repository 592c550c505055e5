/*
 * Drives one player's search as a state machine fed from two sides: callbacks of the room client
 * and its connection, and Update, which polls while a room is being waited in. Once in a room, a
 * client writes the start and the map into the room's properties, and the match begins only when
 * they are read back from there. StartGame then builds the match data, and handOver passes them to
 * the listener after a pause. `roomInfo` outlives a broken connection, and its State decides
 * between a new search and a return to the match. Initialize must come before FindMatch and
 * Update, which use `client` unchecked.
 */
#include "client/online/matchmaking/relay_matchmaking.h"

#include "base/log.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/guid.h"
#include "client/match/bubble_set.h"
#include "client/match/match_analytics_events.h"
#include "client/match/player_utils.h"
#include "client/match/versus_data.h"
#include "client/online/backend/comm.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/matchmaking/lobby_filter.h"
#include "client/online/matchmaking/map_choice.h"
#include "client/online/rooms/relay_client.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/error_screen.h"
#include "client/presentation/popups/state_error_screen.h"
#include "engine/device/device.h"
#include "engine/time/engine.h"
#include "lockstep/session/match_runner.h"
#include "simulation/play/match_version.h"
#include "simulation/schema/bubble_shooter.h"

namespace client {
namespace {

// Destroy drops only the search's own pointer; the static one that Initialize sets is emptied
// here, at shutdown.
const FrameHook shutdown(Phase::Shutdown, [] { RelayClient::Client = nullptr; });

// Null while the modules or the road are missing. Callers then use defaults, such as the Starter
// league or the five seconds of FallbackBotWaitTime.
const TrophyRoadStateProtocol* Road() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  return modules ? modules->TrophyRoad.get() : nullptr;
}

// Falls back to a default-made model, so callers always get a valid reference and needn't ask
// whether the game data have arrived.
const TrophyRoadMatchmakingModel& Model() {
  static const TrophyRoadMatchmakingModel withoutRoad;
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  const TrophyRoadMatchmakingModel* model = modules ? modules->GetMatchmaking() : nullptr;
  return model ? *model : withoutRoad;
}

// An entry that isn't there becomes an empty value, so its key still stands in the table.
template <class Entry>
PropertyValue IdOf(const Entry* entry) {
  return entry ? PropertyValue(entry->Id) : PropertyValue();
}

}  // namespace

// --- Its life

void RelayMatchmaking::Initialize(const RoomServiceSettings& roomSettings,
                                  std::shared_ptr<simulation::RuntimeConfig> config) {
  settings = roomSettings;
  runtimeConfig = std::move(config);
  if (const auto game = ServiceLocator::DynamicGameData().GameConfig())
    matchmakingBackoffDelayMS = static_cast<float>(game->Matchmaking.MatchmakingBackoffDelayMS);

  // The identity carries the version computed from the match assets. A server that disagrees
  // answers with OtherMatchVersion, which OnJoinRoomFailed doesn't retry.
  client = std::make_shared<RoomClient>(RoomClient::Identity{
      NewGuid(), Device::AppVersion, localProperties(), simulation::MatchVersion(*MatchAssets())});
  client->Simulation() = settings.Simulation;
  connection.Initialize(client, Comm::Uri, settings, *this);
  client->AddListener(*this);
  RelayClient::Client = client;
}

// Starts the counters of a search afresh. Without a connection nothing is joined here:
// OnConnectedToMaster does it as soon as there is one.
void RelayMatchmaking::FindMatch(IMatchmakingListener& listener, bool isVsBot) {
  matchmakingListener = listener;
  flexibilityLevel = 0;
  waitingForGameTimer = 0;
  matchDisconnected = false;
  runtimeConfig->PlayVsAI = isVsBot;
  waitForAll = !isVsBot;
  if (client->IsConnected()) JoinRandomRoom();
}

// Refused once a match is found or the search is over. Otherwise the connection is told not to
// come back, and the Finished state makes late callbacks harmless to the search: OnJoinedRoom, for
// one, leaves again at once.
bool RelayMatchmaking::CancelMatchmaking() {
  if (IsMatched() || state == State::Finished) return false;
  connection.DontReconnect = true;
  LeaveRoom();
  return true;
}

void RelayMatchmaking::Destroy() {
  if (client) {
    // Nobody else would, and others would be matched with somebody who is gone.
    if (state != State::InGame) client->LeaveRoom();
    client->RemoveListener(*this);
  }
  connection.Destroy();
  flexibilityElapsed = -1;
  client = nullptr;
  state = State::Disconnected;
  End();  // and with it the wait before the match
}

// Servicing the client comes first, because its callbacks may change `state` or call Destroy.
// Waiting is then judged by the newest news from the room.
void RelayMatchmaking::Update() {
  client->Service();
  if (!client) return;  // what it told has ended this search
  if (state == State::WaitingForPlayers) {
    try {
      // This can throw for a start without a map, an unknown mode or a missing roomInfo. Caught
      // here, it ends this search and not the whole frame loop.
      WaitForPlayers();
    } catch (const base::Error& error) {
      giveUp(error.what());
    }
  }
  // Asked again, since WaitForPlayers and giveUp call the listener, which may have destroyed this
  // search. A negative time means that widening is switched off.
  if (!client || flexibilityElapsed < 0) return;
  flexibilityElapsed += Time::Delta(Clock::Real);
  // The delay is in milliseconds and the elapsed time in seconds: with a delay of 15000, the range
  // widens after 15 seconds.
  if (flexibilityElapsed >= matchmakingBackoffDelayMS / 1000) widen();
}

// The connection may not survive the pause, so a running match is kept now, while its frames are
// still there. Without a match nothing is saved.
void RelayMatchmaking::OnApplicationPause() {
  if (roomInfo) roomInfo->SaveSnapshot();
}

void RelayMatchmaking::OnApplicationFocus() {
  if (!client || client->IsConnected()) return;
  connection.Reconnect();
}

// --- Searching

// What others see of this player. The match reads them by exactly these types.
PropertyTable RelayMatchmaking::localProperties() const {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto user = data.UserData();
  const TrophyRoadStateProtocol* road = Road();
  // Season and league may each be missing even where there is a road, so the whole chain is
  // checked before the Id is read.
  const bool hasLeague = road && road->ActiveSeason && road->ActiveSeason->League;
  return {
      {MemberProperty::Name, user && !user->displayName.empty() ? user->displayName : "Player"},
      {MemberProperty::BoosterType, LocalStorage::LastSelectedBooster()},
      {MemberProperty::League, hasLeague ? road->ActiveSeason->League->Id : LeagueID::Starter},
      {MemberProperty::Progress, road ? road->Progress() : 0},
      {MemberProperty::Avatar, IdOf(data.GetCurrentAvatar())},
      {MemberProperty::BracketId,
       road && road->Matchmaking ? PropertyValue(road->Matchmaking->BracketId) : PropertyValue()},
      {MemberProperty::PlayerTitle, IdOf(data.GetCurrentTitle())},
      {MemberProperty::MMR,
       road && road->Matchmaking ? PropertyValue(road->Matchmaking->MMR) : PropertyValue()}};
}

PropertyTable RelayMatchmaking::roomProperties() const {
  PropertyTable properties = Model().CustomRoomProperties();
  // A custom rating replaces the model's under the same key, so it reaches both the lobby filter
  // and the room that this search may create.
  if (LocalStorage::CustomMmrEnabled())
    properties[Model().Keys.at(TrophyRoadMatchmakingModel::MMR_INDEX)] = LocalStorage::CustomMmr();
  return properties;
}

// Built anew for each join, because the filter depends on the current flexibilityLevel. Filter and
// room get the same properties, so a room made here shows the values its maker searched with.
RoomInfo::RoomConfig RelayMatchmaking::roomConfig() const {
  const auto game = ServiceLocator::DynamicGameData().GameConfig();
  const PropertyTable properties = roomProperties();
  return {
      .MaxPlayers = 2,
      .VSBot = runtimeConfig->PlayVsAI,
      .JoinRoomFilter = GetLobbyFilter(
          Model(), properties, game ? game->Matchmaking : MatchmakingConfig(), flexibilityLevel),
      .RoomProperties = properties};
}

void RelayMatchmaking::JoinRandomRoom() {
  state = State::JoiningRoom;
  hasWrittenStart = false;
  // A fresh RoomInfo is Unconnected. If the connection breaks before a match starts,
  // OnConnectedToMaster therefore searches again and doesn't try to rejoin.
  roomInfo = std::make_shared<RoomInfo>(roomConfig(), settings);
  flexibilityElapsed = 0;
  // The booster may have changed since Initialize made the identity, and the map is not part of
  // localProperties, so both are sent before joining.
  client->SetLocalProperties({{MemberProperty::BoosterType, LocalStorage::LastSelectedBooster()},
                              {MemberProperty::MapId, Model().MapId}});
  client->JoinRandomOrCreateRoom(RoomInfo::SqlLobbyId, roomInfo->Config().JoinRoomFilter,
                                 roomInfo->Options);
}

void RelayMatchmaking::widen() {
  // Stops the count until JoinRandomRoom sets it to zero again; otherwise the next Update would
  // widen once more.
  flexibilityElapsed = -1;
  if (state != State::JoiningRoom && state != State::WaitingForPlayers) return;
  ++flexibilityLevel;
  // In this order: a search that is finished joins no more.
  LeaveRoom();
  state = State::IncreasingFlexibility;
}

void RelayMatchmaking::LeaveRoom() {
  if (client->InRoom()) {
    // A room whose only member goes is closed first, so that nobody is matched into it once it's
    // empty.
    if (client->IsMasterClient() && !client->OtherPlayer()) client->CloseRoom();
    client->LeaveRoom();
    roomInfo = nullptr;
  }
  state = State::Finished;
}

void RelayMatchmaking::OnConnectedToMaster() {
  if (state == State::Finished) return;
  state = State::ConnectedToMaster;
  // Only a room whose match was being set up is worth going back to; anything earlier is a new
  // search. Should the rejoin not even be sent, the old room is forgotten.
  if (!roomInfo || roomInfo->State == RoomInfo::RoomState::Unconnected) return JoinRandomRoom();
  if (!client->RejoinRoom(roomInfo->RoomName)) roomInfo = nullptr;
}

void RelayMatchmaking::OnJoinedRoom() {
  failedJoins = 0;
  hasWrittenStart = false;         // what was written on a connection that broke may be lost
  if (state == State::Finished) {  // cancelled meanwhile
    client->LeaveRoom();
    return;
  }
  if (state == State::JoiningRoom) {
    state = State::WaitingForPlayers;
    return;
  }
  // From here on it is a return. SaveSnapshot sets InGame only when it could keep a verified
  // frame, so StartingGame means that there is no match to resume.
  const auto roomState = roomInfo ? roomInfo->State : RoomInfo::RoomState::Unconnected;
  if (roomState == RoomInfo::RoomState::StartingGame) {
    state = State::StartingGame;
    EventBus::Matchmaking::MatchReady.Raise();
    // The match had not begun when the connection broke, and the opponent was told that it won't.
    // Nothing else would end the screen that promises it.
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::StateError);
    owner.GameCanceled(client->UserId());
  } else if (roomState == RoomInfo::RoomState::InGame) {
    RestartGame();
  } else if (client->CurrentRoom()->IsOpen) {
    state = State::WaitingForPlayers;
  } else {
    roomInfo = nullptr;
    client->LeaveRoom();  // and from there into another one
  }
}

void RelayMatchmaking::OnCreatedRoom() {
  if (state == State::Finished) return;
  state = State::WaitingForPlayers;
  // A match against a bot needs no second person, so the room is shut to others right away.
  if (runtimeConfig->PlayVsAI) client->CloseRoom();
}

void RelayMatchmaking::OnJoinRoomFailed(RoomError code, const std::string& message) {
  Brackwenlog::LogWarning("message: " + message +
                          ", returnCode: " + std::to_string(static_cast<int>(code)));
  if (state == State::Finished) return;
  // Trying again is no use: the server is of another version.
  if (code == RoomError::OtherMatchVersion ||
      (code == RoomError::Unreadable && state == State::JoiningRoom))
    return giveUp(message, message);
  // RoomInfo is past Unconnected, so the failed attempt was the way back into a match and not a
  // search.
  if (roomInfo && roomInfo->State != RoomInfo::RoomState::Unconnected) {
    // The lost match is over. A new search beneath its error screen would match somebody with nobody.
    state = State::Finished;
    IScreenManager& screens = ServiceLocator::ScreenManagerService();
    screens.HideScreen(ScreenType::StateError);  // the next one would wait behind it
    screens.ShowScreen(ScreenType::StateError, StateErrorScreen::Properties{.AutoRestart = true});
    return;
  }
  // The first failure is retried at once, each further one in a row after a second, so that a
  // refusing server isn't flooded. OnJoinedRoom resets the count.
  if (++failedJoins == 1)
    JoinRandomRoom();
  else
    joinLater();
}

Task<> RelayMatchmaking::joinLater() {
  co_await Delay(1, Clock::Real);
  // Much can happen in that second: a cancelled search, a lost connection or another join. Only a
  // search that is still joining goes on.
  if (client && client->IsConnected() && !client->InRoom() && state == State::JoiningRoom)
    JoinRandomRoom();
}

// --- Waiting in a room

void RelayMatchmaking::WaitForPlayers() {
  hasOpponent = client->OtherPlayer() != nullptr;
  if (Get<bool>(client->CurrentRoom()->Properties, StartedValueKey, false)) return StartGame();
  if (hasWrittenStart) return;  // until the room's answer comes

  const auto user = ServiceLocator::DynamicGameData().UserData();
  const bool isDeveloper = user && user->isDev;
  const TrophyRoadStateProtocol* road = Road();
  float duration = road && road->Matchmaking
                       ? static_cast<float>(road->Matchmaking->FallbackToBotAfterSeconds)
                       : FallbackBotWaitTime;
  // With a duration of zero the timer has run out on its first check, and the bot comes at once.
  if (isDeveloper && LocalStorage::BotFallbackDurationOverride()) duration = 0;

  if (runtimeConfig->PlayVsAI) {
    FallbackToBot(isDeveloper, duration);
    if (isDeveloper && !LocalStorage::BotFallbackEnabled()) TryStartGameAsMaster();
  } else {
    // Before the bot's timer: a room that has just filled up starts for two people, even if the
    // time would run out in this same frame.
    TryStartGameAsMaster();
    FallbackToBot(isDeveloper, duration);
  }
}

void RelayMatchmaking::FallbackToBot(bool isDeveloper, float duration) {
  if (hasWrittenStart || (isDeveloper && !LocalStorage::BotFallbackEnabled())) return;
  // Counts on across rooms, as widening doesn't reset it: with a limit of 5 seconds, 3 in one room
  // leave 2 for the next.
  waitingForGameTimer += Time::Delta(Clock::Real);
  if (waitingForGameTimer < duration) return;
  // Must come before PlayVsAI is set below. Only a search for a person can run out of time; one
  // that wanted a bot from the start can't.
  matchmakingTimeLimitReached = !runtimeConfig->PlayVsAI;
  writeStart();
  runtimeConfig->PlayVsAI = true;
}

void RelayMatchmaking::TryStartGameAsMaster() {
  if (hasWrittenStart || !client->IsMasterClient()) return;
  if (!roomInfo) throw base::Error("Trying to start a game without roomInfo ");
  const size_t players = client->CurrentRoom()->Members.size();
  // With `waitForAll` both of the two places must be taken; without it the master alone is enough.
  if (!waitForAll || players >= static_cast<size_t>(roomInfo->Options.MaxPlayers)) writeStart();
}

// Once for each room: it counts only when the room sends it back.
void RelayMatchmaking::writeStart() {
  hasWrittenStart = true;
  flexibilityElapsed = -1;
  // Both properties go in one call, because StartGame throws when it finds the start without a
  // map.
  client->SetRoomProperties({{StartedValueKey, true}, {MapKey, GetMapID()}});
  client->CloseRoom();
}

std::string RelayMatchmaking::GetMapID() const {
  return ChooseMap(LocalStorage::GetMapStringId(), client->LocalPlayer(), client->OtherPlayer());
}

// --- Into the match

void RelayMatchmaking::StartGame() {
  if (!roomInfo) throw base::Error("Trying to start a game without roomInfo ");
  const MatchRoom& room = *client->CurrentRoom();
  const std::string map = Get<std::string>(room.Properties, MapKey, "");
  if (map.empty()) throw base::Error("Trying to start a game without mapID");
  flexibilityElapsed = -1;
  // FallbackToBot may have changed PlayVsAI since the room was joined, and SaveSnapshot later goes
  // by the VSBot of this config.
  roomInfo->SetConfig(roomConfig());
  gameId = room.Name;
  state = State::StartingGame;
  roomInfo->State = RoomInfo::RoomState::StartingGame;
  if (matchmakingListener) matchmakingListener->OnMatchFound();
  roomInfo->GameConfigId = map;
  handOver(HandleMatchmakingGameStart());
}

// Whatever another client has written into the room, the player gets back to the menu.
void RelayMatchmaking::giveUp(const std::string& why, const std::string& told) {
  // `why` is for the log, `told` for the listener, who gets a general text unless the caller has a
  // better one.
  base::Log::Write(base::LogKind::Error, why);
  if (!client) return;
  LeaveRoom();
  if (matchmakingListener) matchmakingListener->OnMatchError(told);
}

std::shared_ptr<GameStartData> RelayMatchmaking::HandleMatchmakingGameStart() {
  roomInfo->State = RoomInfo::RoomState::Connected;
  const Asset<GameConfigAsset> mode = BubbleSet::GetGameConfigAsset(roomInfo->GameConfigId);
  if (!mode)
    throw base::Error("Failed to start game - game config not found for id " +
                      roomInfo->GameConfigId);
  // Who is really in the room counts now, not what the search was meant for.
  runtimeConfig->PlayVsAI = !PlayerUtils::OtherPlayerExistsInRoom(*client);
  runtimeConfig->GameConfig = simulation::AssetRefGameConfig(mode->Settings);
  // The seed comes from the room's name, which both clients share, so neither has to send it to
  // the other.
  runtimeConfig->Seed = LegacyModulesData::ComputeSeed(gameId);

  auto record = std::make_shared<client::GameStartData>();
  record->Players =
      PlayerUtils::GetRuntimePlayers(*runtimeConfig, *mode->Settings, record->RuntimeAssetSet);

  const PropertyTable& own = client->LocalPlayer().Properties;
  mapBracketID = Get<std::string>(own, MemberProperty::BracketId, "");
  if (const RoomPlayer* other = client->OtherPlayer()) {
    opponentBracketID = Get<std::string>(other->Properties, MemberProperty::BracketId, "");
    opponentLeagueID = Get<LeagueID>(other->Properties, MemberProperty::League);
    // The map follows the bracket of the player with less progress: with 900 against 700 it's the
    // opponent's. Equal progress keeps the player's own.
    if (Get<int32_t>(other->Properties, MemberProperty::Progress) <
        Get<int32_t>(own, MemberProperty::Progress))
      mapBracketID = opponentBracketID;
  }
  const auto versus = std::make_shared<VersusData>(PlayerUtils::GetVersusData(
      record->Players, *client, mode->Settings->ObjectiveTrackerType, mode->GameMods));

  record->VsBot = runtimeConfig->PlayVsAI;
  record->Config = runtimeConfig;
  record->RoomClient = client;
  record->VersusData = versus;
  record->ArenaName = roomInfo->CurrentArenaId;
  record->GameID = gameId;
  record->GameConfigurationType = GameConfigurationType::Pvp;
  record->PlayingLeagueID = roomInfo->GameConfigId;
  record->SceneTransitionType = SceneTransitionType::Versus;
  record->UserData = ServiceLocator::DynamicGameData().UserData();
  record->OpponentBracketID = opponentBracketID;
  record->OpponentLeagueID = base::NameOf(opponentLeagueID);
  record->MapBracketID = mapBracketID;
  record->MatchmakingTimeLimitReached = matchmakingTimeLimitReached;
  record->MatchmakingFlexibilityLevel = flexibilityLevel;
  record->MatchmakingRatingDifference =
      record->VsBot ? 0 : std::abs(versus->LocalPlayer.MMR - versus->RemotePlayer.MMR);

  // Name and data are stored before the state moves on, since a return needs them:
  // OnConnectedToMaster rejoins by RoomName, and RestartGame reads GameStartData.
  roomInfo->RoomName = gameId;
  roomInfo->GameStartData = record;
  roomInfo->State = RoomInfo::RoomState::StartingGame;
  owner.RoomInfoReady(roomInfo);
  return record;
}

Task<> RelayMatchmaking::handOver(std::shared_ptr<client::GameStartData> record) {
  if (matchmakingListener) matchmakingListener->OnRevealMatchInfo(record);
  co_await Delay(VersusScreenDelay);
  if (state != State::StartingGame) co_return;  // the connection broke meanwhile
  state = State::InGame;
  isHandedOver = true;
  if (matchmakingListener) matchmakingListener->OnMatchReady(record);
}

// --- What can go wrong on the way

void RelayMatchmaking::OnPlayerLeftRoom(const RoomPlayer& player) {
  const MatchRoom& room = *client->CurrentRoom();
  // Matters only while the room still counts as full; in a room that is waiting for its second
  // player nobody loses a match.
  if (room.Members.size() != static_cast<size_t>(room.MaxPlayers)) return;
  // The room has begun a match for two, and lets nobody play it alone.
  if (state == State::WaitingForPlayers && Get<bool>(room.Properties, StartedValueKey, false)) {
    hasOpponent = true;
    return giveUp("The opponent has gone before the match began");
  }
  owner.GameCanceled(player.UserId);
}

void RelayMatchmaking::OnLeftRoom() {
  // Leaving during the search is ordinary; only in a found match does it mean that the match was
  // lost.
  if (roomInfo && IsMatched()) OnMatchDisconnected();
}

void RelayMatchmaking::OnMatchDisconnected() {
  EventBus::Matchmaking::MatchDisconnected.Raise();
  // No longer matched from here on, so handOver stops after its delay and a second OnLeftRoom does
  // nothing.
  state = State::ConnectedToMaster;
  // Before the shutdown below, which ends the very runner that the snapshot is taken from.
  roomInfo->SaveSnapshot();
  lockstep::MatchRunner::ShutdownAll(true);
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::StateError, StateErrorScreen::Properties{.AutoRestart = false});
  AnalyticsManager::LogEvent(MatchConnectionLostAnalyticsEvent(gameId));
  matchDisconnected = true;
}

// In the same room, from where it broke off.
void RelayMatchmaking::RestartGame() {
  const client::GameStartData& record = *roomInfo->GameStartData;
  lockstep::MatchParameters parameters;
  parameters.Game = &simulation::BubbleShooter::Instance();
  parameters.Config = record.Config;
  parameters.Assets = MatchAssets();
  parameters.Settings.PlayerCount = client->CurrentRoom()->MaxPlayers;
  // Against a bot both players belong to this client; otherwise the other one comes over the link.
  parameters.LocalPlayerCount = record.VsBot ? 2 : 1;
  parameters.Link = client->Link();
  parameters.LeavesRoomOnQuit = true;
  parameters.FrameData = roomInfo->Reconnect.FrameSnapshot;
  parameters.InitialFrame = roomInfo->Reconnect.FrameSnapshotNumber;
  lockstep::MatchRunner::StartGame(client->UserId(), std::move(parameters));
  state = State::InGame;
}

void RelayMatchmaking::OnError(const std::string& message) {
  base::Log::Write(base::LogKind::Error, message);
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  screens.HideScreen(ScreenType::StateError);  // nobody restores that connection any more
  screens.ShowScreen(ScreenType::Error, ErrorScreen::Properties{.Message = message});
}

void RelayMatchmaking::OnDisconnected(DisconnectCause cause) {
  AnalyticsManager::LogEvent(MatchDisconnectAnalyticsEvent(gameId, base::NameOf(cause)));
  // The break is logged in any case, but a finished search keeps its state and shows no error.
  if (state == State::Finished) return;
  state = State::Disconnected;
  // Nobody tries again after this one.
  if (cause == DisconnectCause::InvalidAuthentication) OnError("The server doesn't know you");
}

void RelayMatchmaking::ReconnectSuccess(int retries, float duration) {
  AnalyticsManager::LogEvent(MatchReconnectSuccessAnalyticsEvent(gameId, retries, duration));
}
void RelayMatchmaking::ReconnectFail(const std::string& reason, int retries, float duration) {
  AnalyticsManager::LogEvent(MatchReconnectFailAnalyticsEvent(gameId, retries, reason, duration));
}
void RelayMatchmaking::MaxRetriesReached() {
  AnalyticsManager::LogEvent(MatchDisconnectAnalyticsEvent(gameId, "MAX_RETRIES"));
  if (state != State::Finished) OnError("Unable to reconnect, max reconnects reached");
}

}  // namespace client
