// The game as the backend configures it.
//
// The match has records of the same names (simulation/schema/config/), hence the namespace Models.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "protocol/notification.h"

namespace protocol {

namespace Models {

struct BoosterPowerConfig {
  int32_t Level = 0;
  int32_t Health = 0;
  int32_t Attack = 0;
  int32_t UltimateLevel = 0;
};
FIELDS(BoosterPowerConfig, Level, Health, Attack, UltimateLevel)

}  // namespace Models

struct BoosterBehaviourConfig {
  bool AllowAutoload = false;
  bool AllowUseAsLastMoveInTurn = false;
  bool AutoLaunch = false;
  uint16_t BubblesToFullyCharge = 0;
};
FIELDS(BoosterBehaviourConfig, AllowAutoload, AllowUseAsLastMoveInTurn, AutoLaunch,
       BubblesToFullyCharge)

struct BoosterConfig {
  int32_t TrophiesNeeded = 0;
  int32_t CostCoins = 0;  // of one token
  std::string Type;       // the name of a BoosterType
  bool IsLocked = false;
  int32_t Tier = 0;
  bool IsDevOnly = false;
  BoosterBehaviourConfig Behaviour;
  std::string AIConfig;  // the id of the asset that tunes a bot with this booster
  std::string ShopItemId;
  base::OrderedMap<std::string, Models::BoosterPowerConfig> PowerPerLevel;  // "1", "2", ...

  // An Error for a level that isn't there.
  const Models::BoosterPowerConfig& PowerConfig(const std::string& level) const {
    return PowerPerLevel.At(level);
  }
};
FIELDS(BoosterConfig, TrophiesNeeded, CostCoins, Type, IsLocked, Tier, IsDevOnly, Behaviour,
       AIConfig, ShopItemId, PowerPerLevel)

struct UserConfig {
  bool SkipTutorial = false;
  bool ShowProfileAfterTutorial = false;
  bool EnableSkipTurn = false;
  bool EnableSmartlook = false;  // records sessions
  bool EnableInfographic = false;
};
FIELDS(UserConfig, SkipTutorial, ShowProfileAfterTutorial, EnableSkipTurn, EnableSmartlook,
       EnableInfographic)

// How far the search for an opponent of like strength widens, and how fast.
struct MatchmakingConfig {
  int32_t MatchmakingBackoffDelayMS = 0;
  int32_t InitialMMRRange = 0;
  int32_t MatchmakingBackoffMMRRangeIncrease = 0;
};
FIELDS(MatchmakingConfig, MatchmakingBackoffDelayMS, InitialMMRRange,
       MatchmakingBackoffMMRRangeIncrease)

struct BoosterLevelProgression {
  int32_t Level = 0;
  int32_t ExpTarget = 0;  // the experience that completes the level
  int32_t UpgradeCost = 0;
};
FIELDS(BoosterLevelProgression, Level, ExpTarget, UpgradeCost)

struct StarLevels {
  int32_t MaximumLevel = 0;
  int32_t LegacyLevel = 0;  // at which every booster plays while star levels are off
  base::OrderedMap<std::string, BoosterLevelProgression> Levels;  // "1", "2", ...
  bool Enabled = false;
};
FIELDS(StarLevels, MaximumLevel, LegacyLevel, Levels, Enabled)

namespace Models {

struct GameConfig {
  std::vector<BoosterConfig> Boosters;
  UserConfig User;
  std::string DataVersion;
  std::string BrawlLockedText;
  NotificationDictionary Notifications;
  std::string BoosterShopId;
  MatchmakingConfig Matchmaking;
  std::optional<protocol::StarLevels> StarLevels;
};
FIELDS(GameConfig, Boosters, User, DataVersion, BrawlLockedText, Notifications, BoosterShopId,
       Matchmaking, StarLevels)

}  // namespace Models
}  // namespace protocol
