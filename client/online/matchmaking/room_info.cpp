/*
 * Turns the settings and the search's config into the options with which a room is made, and keeps
 * what a return to its match needs. Populate runs at construction and after each SetConfig, so
 * Options always follow the latest config. SaveSnapshot moves State to InGame, by which the search
 * later knows that there is a match to resume.
 */
#include "client/online/matchmaking/room_info.h"

#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "lockstep/session/match_runner.h"

namespace client {

RoomInfo::RoomInfo(RoomConfig config, const RoomServiceSettings& itsSettings)
    : settings(itsSettings), roomConfig(std::move(config)) {
  Populate();
}

void RoomInfo::SetConfig(RoomConfig config) {
  roomConfig = std::move(config);
  Populate();
}

void RoomInfo::Populate() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  CurrentArenaId = data.GetCurrentArena();
  const auto modules = data.ModulesData();
  // May be null; the lobby then gets the keys of a default model.
  TrophyRoadMatchmakingModel* matchmaking = modules ? modules->GetMatchmaking() : nullptr;
  const auto map = lockstep::ParseAssetUid(LocalStorage::GetMapStringId());
  // Both halves count, on every build alike.
  if (matchmaking && map)
    matchmaking->GameModeHashCode = static_cast<int32_t>(map->Value ^ (map->Value >> 32));

  // Seconds become milliseconds: 60 turns into 60000. A room for a bot is neither visible nor
  // open.
  Options = {.PlayerTtl = static_cast<int32_t>(settings.PlayerTtl * 1000),
             .EmptyRoomTtl = static_cast<int32_t>(settings.EmptyRoomTtl * 1000),
             .IsVisible = !roomConfig.VSBot,
             .IsOpen = !roomConfig.VSBot,
             .MaxPlayers = roomConfig.MaxPlayers,
             .Plugins = {settings.SimPluginId},
             .CustomRoomProperties = roomConfig.RoomProperties,
             .CustomRoomPropertiesForLobby =
                 matchmaking ? matchmaking->Keys : TrophyRoadMatchmakingModel().Keys};
}

void RoomInfo::SaveSnapshot() {
  const lockstep::MatchRunner* runner = lockstep::MatchRunner::Default();
  const lockstep::MatchSimulation* match = runner ? runner->Simulation() : nullptr;
  // Without a verified frame the earlier snapshot and State stay as they are.
  if (!match || !match->VerifiedFrame()) return;
  State = RoomState::InGame;
  Reconnect.FrameSnapshotNumber = roomConfig.VSBot && Reconnect.IsFirstTime
                                      ? lockstep::LockstepSettings().RollbackWindow
                                      : match->VerifiedTick();
  Reconnect.FrameSnapshot = match->SaveSnapshot();
  Reconnect.IsFirstTime = false;
}

}  // namespace client
