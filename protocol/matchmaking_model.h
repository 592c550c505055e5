// What the next match of a player is to be, and by which properties its room is found.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "protocol/property_table.h"

namespace protocol {

struct MatchmakingModel {
  // Keys of room properties.
  static constexpr const char* LowestLeaguePropKey = "C0";
  static constexpr const char* ArenaPropKey = "C1";
  static constexpr const char* EnvironmentKey = "C2";
  static constexpr const char* GameModeKey = "C3";
  static constexpr const char* RoadTypeKey = "C4";
  static constexpr const char* InNewbIslandKey = "C5";
  static constexpr int32_t EnvironmentMatchmakingCode = 0;

  std::string GameModeId;
  std::vector<std::string> Keys;  // those that the lobby can be asked for
  int32_t GameModeHashCode = 0;
  int32_t RoadType = 0;  // not sent

  virtual ~MatchmakingModel() = default;
  virtual PropertyTable CustomRoomProperties() const = 0;
  const std::vector<std::string>& GetCustomRoomPropertiesForLobby() const { return Keys; }
};

struct TrophyRoadMatchmakingModel : MatchmakingModel {
  // Places in Keys.
  static constexpr size_t MMR_INDEX = 0, ENV_INDEX = 1, GANEMODE_INDEX = 2, ROADTYPE_INDEX = 3,
                          BRACKET_INDEX = 4;

  int32_t FromElo = 0, ToElo = 0;
  std::string MapId;                // of the next match
  std::vector<std::string> MapIds;  // all that take turns
  int32_t Bracket = 0;
  std::string BracketId;
  bool IsBotOpponent = false;
  std::string BotKey;
  int32_t FallbackToBotAfterSeconds = 0;
  float MMR = 0;

  TrophyRoadMatchmakingModel() {
    RoadType = 1;
    OnRead();
  }
  PropertyTable CustomRoomProperties() const override;
  TrophyRoadMatchmakingModel Clone() const { return *this; }
  // There is a key for each of the places.
  void OnRead() {
    if (Keys.size() <= BRACKET_INDEX)
      Keys = {LowestLeaguePropKey, EnvironmentKey, GameModeKey, RoadTypeKey, InNewbIslandKey};
  }
};
FIELDS(TrophyRoadMatchmakingModel, GameModeId, Keys, GameModeHashCode, FromElo, ToElo, MapId,
       MapIds, Bracket, BracketId, IsBotOpponent, BotKey, FallbackToBotAfterSeconds, MMR)

}  // namespace protocol
