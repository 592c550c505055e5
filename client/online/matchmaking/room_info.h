// All that is needed to make a room, to enter it, and to come back into it and its match.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/match/game_start_data.h"
#include "client/online/matchmaking/room_service_settings.h"
#include "protocol/room_messages.h"

namespace client {

class RoomInfo {
 public:
  static constexpr const char* SqlLobbyId = "customSqlLobby";

  struct RoomConfig {
    int32_t MaxPlayers = 2;
    bool VSBot = false;
    std::string JoinRoomFilter;
    PropertyTable RoomProperties;
  };
  // The match as it was when it broke off.
  struct ReconnectInfo {
    bool IsFirstTime = true;
    std::vector<std::byte> FrameSnapshot;
    int32_t FrameSnapshotNumber = 0;
  };
  enum class RoomState { Unconnected, Connected, StartingGame, InGame };

  RoomInfo(RoomConfig config, const RoomServiceSettings& itsSettings);
  void SetConfig(RoomConfig config);
  // Takes over what the game data say now.
  void Populate();
  // Keeps the match that runs, if there is one, to go on from later.
  void SaveSnapshot();

  RoomOptions Options;
  std::string CurrentArenaId;
  std::string GameConfigId;  // of the mode that is played
  std::string RoomName;
  std::shared_ptr<client::GameStartData> GameStartData;
  ReconnectInfo Reconnect;
  RoomState State = RoomState::Unconnected;

  const RoomConfig& Config() const { return roomConfig; }

 private:
  const RoomServiceSettings settings;
  RoomConfig roomConfig;
};

}  // namespace client
