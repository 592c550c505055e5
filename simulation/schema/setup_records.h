// What a match needs from outside: one record for all, one for each player. Their byte forms go
// between the devices.
#pragma once

#include <cstddef>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "lockstep/game.h"
#include "simulation/schema/asset_refs.h"
#include "simulation/schema/enums.h"

namespace simulation {

struct RuntimeConfig : lockstep::RuntimeConfigBase {  // Seed, Map and SimulationConfig come first
  AssetRefGameConfig GameConfig;
  simulation::ObjectiveTrackerType ObjectiveTrackerType = simulation::ObjectiveTrackerType::Score;
  bool PlayVsAI = false;  // a bot plays seat 1
  bool IsTutorial = false;

  void Serialize(lockstep::BitBuffer& stream);
  void SerializeUserData(lockstep::BitBuffer& stream);
  static std::vector<std::byte> ToByteArray(const RuntimeConfig& config);
  static RuntimeConfig FromByteArray(std::span<const std::byte> bytes);
};

struct RuntimePlayer : lockstep::RuntimePlayerBase {
  std::optional<std::string> PlayerName;
  std::optional<std::string> PlayerAvatarId;
  std::optional<std::string> PlayerBackendId;
  uint32_t Score = 0;
  int32_t SelectedBooster = 0;  // a BoosterType
  bool AutoLoadBubbles = false;
  AssetRefAiBotConfig BotConfig;  // none for a person
  std::optional<std::string> PlayerTitle;
  int32_t LeagueID = 0;
  AssetRefRuntimeBoosterConfig BoosterConfig;
  bool AllowAutoload = false;  // no rule reads it: AutoLoadBubbles counts
  bool AllowUseAsLastMoveInTurn = false;
  bool AutoLaunch = false;
  int32_t BubblesToFullyCharge = 0;
  AssetRefBoosterUltimateConfig UltimateConfig;
  AssetUid BoosterAIConfigGuid;
  std::vector<AssetRefBaseKnickKnackConfig> KnickKnackConfigs;

  static constexpr size_t MaxBytes = 8192;

  void SerializeUserData(lockstep::BitBuffer& stream);
  // An error when the record doesn't fit into MaxBytes.
  static std::vector<std::byte> ToByteArray(const RuntimePlayer& player);
  // Bytes after the last field are ignored; an error when they end before it.
  static RuntimePlayer FromByteArray(std::span<const std::byte> bytes);
};
FIELDS(RuntimePlayer, PlayerName, PlayerAvatarId, PlayerBackendId, Score, SelectedBooster,
       AutoLoadBubbles, BotConfig, PlayerTitle, LeagueID, BoosterConfig, AllowAutoload,
       AllowUseAsLastMoveInTurn, AutoLaunch, BubblesToFullyCharge, UltimateConfig,
       BoosterAIConfigGuid, KnickKnackConfigs)

}  // namespace simulation
