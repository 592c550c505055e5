/*
 * Starts the simulation for a match record and hands it the players. Both initializers build
 * parameters from Data and call start, the local one a frame later, the remote one once
 * matchmaking is done. The runner's messages then decide: a started game gets its player data,
 * after which the initializer destroys itself, and a game destroyed with an error goes to fail.
 */
#include "client/online/host/game_initializer.h"

#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/match/game_start_data.h"
#include "client/match/subscribe_to_match.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/online/rooms/room_client.h"
#include "engine/scene/type.h"
#include "lockstep/session/match_runner.h"
#include "simulation/schema/bubble_shooter.h"

namespace client {

REGISTER_TYPE(LocalGameInitializer)
REGISTER_TYPE(RemoteGameInitializer)

// ---- Both

void GameInitializer::OnCreated() {
  SubscribeToMatch(*this, &GameInitializer::onGameStarted);
  SubscribeToMatch(*this, &GameInitializer::onGameDestroyed);
}

lockstep::MatchParameters GameInitializer::parameters() const {
  lockstep::MatchParameters all;
  all.Game = &simulation::BubbleShooter::Instance();
  all.Config = Data->Config;
  all.Assets = MatchAssets();
  all.RuntimeAssets = Data->RuntimeAssetSet;
  return all;
}

// A standard exception from the runner ends in fail, just like an error that comes by message.
void GameInitializer::start(const std::string& clientId, lockstep::MatchParameters with) {
  try {
    lockstep::MatchRunner::StartGame(clientId, std::move(with));
  } catch (const std::exception& error) {
    fail(error.what());
  }
}

void GameInitializer::onGameStarted(const lockstep::CallbackGameStarted& message) {
  OnGameStart(*message.Game);
}

void GameInitializer::OnGameStart(lockstep::MatchSimulation& game) {
  ServiceLocator::BubbleSetService().OnSimGameStarted(game);
  // Record i goes to the i-th local player, so there must be at least as many local players as
  // records.
  for (size_t i = 0; i < Data->Players.size(); ++i)
    game.SendPlayerData(game.GetLocalPlayers().at(i), Data->Players[i]);
  Destroy();
}

void GameInitializer::onGameDestroyed(const lockstep::CallbackGameDestroyed& destroyed) {
  if (!destroyed.Error.empty()) fail(destroyed.Error);
}

// Nobody would else end the intro over a match that never begins.
void GameInitializer::fail(const std::string& error) {
  // If start throws and a destroyed message with an error comes too, the exchange lets just the
  // first through, so the player is sent to the menu once.
  if (std::exchange(hasFailed, true)) return;
  Brackwenlog::LogError("The match can't start: " + error);
  EventBus::OnGameSceneReady.Raise();
  GenericExtensions::NextFrame(*this, [this] {
    Destroy();
    ServiceLocator::GameHostService().QuitToMenu(IMatchmakingService::FailedText);
  });
}

// ---- Local

void LocalGameInitializer::Initialize(std::shared_ptr<GameStartData> data) {
  Data = std::move(data);
  GenericExtensions::NextFrame(*this, [this] {
    lockstep::MatchParameters with = parameters();
    with.Settings.PlayerCount = static_cast<int32_t>(Data->Players.size());
    start(RunnerId, std::move(with));
  });
}

// ---- Remote

void RemoteGameInitializer::Initialize(std::shared_ptr<GameStartData> data) {
  Data = std::move(data);
  if (ServiceLocator::MatchmakingService().IsMatched())
    StartGame();
  else
    EventBus::Matchmaking::MatchReady.Add(this, &RemoteGameInitializer::StartGame);
}

void RemoteGameInitializer::StartGame() {
  // Leaves the event first, so another MatchReady can't start this match twice.
  EventBus::Matchmaking::MatchReady.Remove(this, &RemoteGameInitializer::StartGame);
  Data->Config->ObjectiveTrackerType = Data->GetObjectiveTrackerType();
  const RoomClient& client = *Data->RoomClient;
  // CurrentRoom is dereferenced below, so a room that was left in the meantime has to end here.
  if (!client.InRoom()) return fail("the room is gone");
  lockstep::MatchParameters with = parameters();
  with.Settings.PlayerCount = client.CurrentRoom()->MaxPlayers;
  // Against a bot this client has two local players, otherwise one.
  with.LocalPlayerCount = Data->VsBot ? 2 : 1;
  with.Link = client.Link();
  with.LeavesRoomOnQuit = true;
  start(client.UserId(), std::move(with));
}

// Covers being destroyed while still waiting for MatchReady, which would otherwise call into a
// dead object.
void RemoteGameInitializer::OnDestroyed() {
  EventBus::Matchmaking::MatchReady.Remove(this, &RemoteGameInitializer::StartGame);
}

}  // namespace client
