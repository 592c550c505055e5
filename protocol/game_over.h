// What the backend is told of a match, and what it pays for it.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "protocol/modules.h"
#include "protocol/reward_type.h"
#include "protocol/user_data.h"

namespace protocol {

// How a match ended for the player at this device.
enum class GameOverResolutionType : int32_t { Defeat, Victory, Draw };
ENUM_NAMES(GameOverResolutionType, Defeat, Victory, Draw)

namespace Models {

struct GameStartData {
  std::string GameID;
  std::string ArenaID;
  std::string MapID;
  bool VsBot = false;
  std::optional<int32_t> BotBoosterType;  // none against a person
  int32_t BoosterType = 0;
};
FIELDS(GameStartData, GameID, ArenaID, MapID, VsBot, BotBoosterType, BoosterType)

}  // namespace Models

struct GameOverReportData {
  std::string arena_id;
  std::string game_id;
  GameOverResolutionType resolution = GameOverResolutionType::Defeat;
  int32_t score = 0;
  int32_t otherScore = 0;
  int32_t UserInitialHealth = 0;
  int32_t OpponentInitialHealth = 0;
  int32_t UserHealth = 0;
  int32_t OpponentHealth = 0;
};
FIELDS(GameOverReportData, arena_id, game_id, resolution, score, otherScore, UserInitialHealth,
       OpponentInitialHealth, UserHealth, OpponentHealth)

// The part of it that is sent.
struct ReportGameStartParams {
  std::string arena_id;
  std::string game_id;
  GameOverResolutionType resolution = GameOverResolutionType::Defeat;
  int32_t score = 0;
  int32_t otherScore = 0;
};
FIELDS(ReportGameStartParams, arena_id, game_id, resolution, score, otherScore)

struct RewardContainer {
  RewardType type = RewardType::Trophies;
  int32_t quantity = 0;    // negative for trophies that were lost
  std::string multiplier;  // "2" where the quantity was doubled
};
FIELDS(RewardContainer, type, quantity, multiplier)

struct GameOverResponseData {
  GameOverResolutionType resolution = GameOverResolutionType::Defeat;
  std::vector<RewardContainer> rewards;
  std::optional<protocol::UserData> UserData;
  float MMR = 0;
  float EloDelta = 0;
  std::optional<ModulesProtocol> Modules;

  // The quantity of the first reward of that type; 0 without one.
  int32_t GetRewardValue(RewardType type) const;
  std::string ToString() const;  // for the log
};
FIELDS(GameOverResponseData, resolution, rewards, UserData, MMR, EloDelta, Modules)

}  // namespace protocol
