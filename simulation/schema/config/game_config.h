// The rules and the tuning of a match, as people author them. One GameConfig stands for each mode;
// what the modes share is the GameConfigData of its BasicGameConfig. Durations are seconds unless a
// name says ticks.
#pragma once

#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/math/fixed_curve.h"
#include "simulation/schema/value_types.h"

namespace simulation {

class Frame;
using lockstep::FixedCurve;
using lockstep::SimAsset;

struct TurnsConfig {
  bool ClearBubblesOnTurnEnd = false;
  bool ClearBubblesOnTurnStart = false;
  FixedPoint Duration;      // of a turn; 0 is no limit
  int32_t MoveBubbles = 0;  // into the tray after each move
  int32_t NewRowsPerMove = 0;
  int32_t Rounds = 0;
  uint8_t StartingBubblesFirst = 0;
  uint8_t StartingBubblesSecond = 0;
  int32_t StartingPlayer = -1;  // a seat; -1 draws one
  BubbleType TrayBubbleType = BubbleType::Normal;
  FixedPoint TurnBoosterMultiplier = 1;
  int32_t TurnBubbles = 0;    // into the tray at each turn's start
  FixedPoint TurnTimerDelay;  // grace before the turn's time runs
};
FIELDS(TurnsConfig, ClearBubblesOnTurnEnd, ClearBubblesOnTurnStart, Duration, MoveBubbles,
       NewRowsPerMove, Rounds, StartingBubblesFirst, StartingBubblesSecond, StartingPlayer,
       TrayBubbleType, TurnBoosterMultiplier, TurnBubbles, TurnTimerDelay)

struct Flags {
  bool AutoStartGame = true;
  bool NoPatternMirroring = false;
  bool RandomStartPatternSet = false;
  int32_t StartingPatternSet = 0;
  int32_t NormalSubtypeColors = 4;
  bool ExplodeMatchedBubbles = false;
  bool BlitzMode = false;
};
FIELDS(Flags, AutoStartGame, NoPatternMirroring, RandomStartPatternSet, StartingPatternSet,
       NormalSubtypeColors, ExplodeMatchedBubbles, BlitzMode)

struct MatchExplosionConfig {
  int32_t ScorePerBubbleHit = 0;
  int32_t ExplosionRadius = 0;  // rings
};
FIELDS(MatchExplosionConfig, ScorePerBubbleHit, ExplosionRadius)

struct BoosterOverride {
  int32_t PlayerIndex = 0;
  simulation::BoosterType BoosterType = simulation::BoosterType::Exploder;
};
FIELDS(BoosterOverride, PlayerIndex, BoosterType)

struct BubbleWeightConfig {
  simulation::BubbleType BubbleType = simulation::BubbleType::Normal;
  int32_t Weight = 0;
};
FIELDS(BubbleWeightConfig, BubbleType, Weight)

struct ShuffleBubblesConfig {
  std::vector<BubbleWeightConfig> WeightedBubbles;
};
FIELDS(ShuffleBubblesConfig, WeightedBubbles)

// A special bubble that new rows bring now and then. Its chance grows with every row that comes
// without it.
struct BubbleBoardInjectionConfig {
  simulation::BubbleType BubbleType = simulation::BubbleType::Normal;
  uint8_t BubbleSubType = 0;
  FixedPoint ChanceOnReset;
  FixedPoint MinChanceOnInit;
  FixedPoint MaxChanceOnInit;
  FixedPoint ChanceIncrease;
  FixedPoint OldChanceMultiplier = 0.1_fp;
  FixedPoint SecondBubbleChance;

  static constexpr const char* FormulaTooltipText =
      "For every row where this option was not injected, modify the chance value [oldValue * "
      "OldChanceMultiplier + "
      "ChanceIncrease]. Value between 0 and 1. Once the injection happens, reset the chance value "
      "to ChanceOnReset";
};
FIELDS(BubbleBoardInjectionConfig, BubbleType, BubbleSubType, ChanceOnReset, MinChanceOnInit,
       MaxChanceOnInit, ChanceIncrease, OldChanceMultiplier, SecondBubbleChance)

// ---- patterns

struct BubbleTypeDefinition {
  BubbleType Type = BubbleType::Normal;
  int32_t SubTypes = 0;          // a bit for each colour allowed
  int32_t StartingRotation = 0;  // degrees
};
FIELDS(BubbleTypeDefinition, Type, SubTypes, StartingRotation)

struct GroupOptions {
  std::vector<BubbleTypeDefinition> Types;
};
FIELDS(GroupOptions, Types)

// A piece of board. Row 0 is the top; in odd rows the last entry is not used.
struct PatternConfig : SimAsset {
  int32_t Width = 0;
  std::vector<int32_t> Data;  // row by row: -1 is empty, else an index into Groups
  std::vector<GroupOptions> Groups;

  int Rows() const { return Width < 1 ? 0 : static_cast<int>(Data.size()) / Width; }
};
FIELDS_OF(PatternConfig, SimAsset, Width, Data, Groups)

struct PatternConfigWrapper {
  simulation::AssetRefPatternConfig AssetRefPatternConfig;
  int32_t Weight = 0;
};
FIELDS(PatternConfigWrapper, AssetRefPatternConfig, Weight)

struct PatternsContainer {
  std::vector<PatternConfigWrapper> Patterns;
};
FIELDS(PatternsContainer, Patterns)

// ---- the mode

struct GameConfig : SimAsset {
  AssetRefBasicGameConfig BasicGameConfig;
  AssetRefBotBoosterOptionsConfig BotBoosterOptions;
  AssetRefObjectiveTrackerConfig ObjectiveTrackerConfig;
  simulation::ObjectiveTrackerType ObjectiveTrackerType = simulation::ObjectiveTrackerType::Score;
  std::vector<BoosterOverride> BoosterOverrides;
  simulation::Flags Flags;
  simulation::MatchExplosionConfig MatchExplosionConfig;
  bool OverrideDefaultKnickKnacks = false;
  std::vector<AssetRefBaseKnickKnackConfig> KnickKnacksConfigs;
  std::vector<PatternConfigWrapper> Patterns;
  std::vector<BubbleBoardInjectionConfig> BubbleInjectionConfigs;
  std::vector<BubbleType> BubblesReplaceableByInjection;
  simulation::ShuffleBubblesConfig ShuffleBubblesConfig;
  std::vector<PatternsContainer> PatternSets;
  std::vector<TurnsConfig> TurnConfigs;
  TurnsConfig Turns;  // the base rules; those in force are GetTurnsConfig

  const TurnsConfig& GetTurnsConfig(const Frame& f) const;
};
FIELDS_OF(GameConfig, SimAsset, BasicGameConfig, BotBoosterOptions, ObjectiveTrackerConfig,
          ObjectiveTrackerType, BoosterOverrides, Flags, MatchExplosionConfig,
          OverrideDefaultKnickKnacks, KnickKnacksConfigs, Patterns, BubbleInjectionConfigs,
          BubblesReplaceableByInjection, ShuffleBubblesConfig, PatternSets, TurnConfigs, Turns)

// Of a static collider of the map.
struct WallConfig : SimAsset {
  bool Top = false;     // shots end here
  bool Bottom = false;  // what falls dies here
};
FIELDS_OF(WallConfig, SimAsset, Top, Bottom)

struct SkipTurnButtonConfig : SimAsset {
  FixedPoint ShowAfterInactiveDuration;
};
FIELDS_OF(SkipTurnButtonConfig, SimAsset, ShowAfterInactiveDuration)

struct ObjectiveTrackerTurnBannerRunnable {
  ObjectiveTrackerType ObjectiveTracker = ObjectiveTrackerType::Score;
  AssetRefRunnableDefinition Runnable;
};
FIELDS(ObjectiveTrackerTurnBannerRunnable, ObjectiveTracker, Runnable)

struct TurnBannerConfig : SimAsset {
  std::vector<ObjectiveTrackerTurnBannerRunnable> Map;

  AssetRefRunnableDefinition GetTurnBannerRunnable(ObjectiveTrackerType objectiveTracker) const;
};
FIELDS_OF(TurnBannerConfig, SimAsset, Map)

struct BotBoosterOption {
  simulation::BoosterType BoosterType = simulation::BoosterType::Exploder;
  int32_t Weight = 0;
};
FIELDS(BotBoosterOption, BoosterType, Weight)

struct BotBoosterOptionsConfig : SimAsset {
  std::vector<BotBoosterOption> Options;
};
FIELDS_OF(BotBoosterOptionsConfig, SimAsset, Options)

// ---- what each objective adds

struct ObjectiveTrackerConfig : SimAsset {};
FIELDS_OF(ObjectiveTrackerConfig, SimAsset)
struct ScoreObjectiveTrackerConfig : ObjectiveTrackerConfig {};
FIELDS_OF(ScoreObjectiveTrackerConfig, ObjectiveTrackerConfig)
struct LaserObjectiveTrackerConfig : ObjectiveTrackerConfig {};
FIELDS_OF(LaserObjectiveTrackerConfig, ObjectiveTrackerConfig)

struct BattleObjectiveTrackerConfig : ObjectiveTrackerConfig {
  int32_t StartPlayerHP = 0;
  int32_t RoundWinsToFinishGame = 0;
  AssetRefRunnableDefinition ClearBoardRunnable;
  bool AllowGraceTurns = false;  // who is knocked out by the round's first player may answer once
};
FIELDS_OF(BattleObjectiveTrackerConfig, ObjectiveTrackerConfig, StartPlayerHP,
          RoundWinsToFinishGame, ClearBoardRunnable, AllowGraceTurns)

struct MultiplierObjectiveTrackerConfig : ObjectiveTrackerConfig {
  uint16_t AdditiveMultiplier = 0;
};
FIELDS_OF(MultiplierObjectiveTrackerConfig, ObjectiveTrackerConfig, AdditiveMultiplier)

struct SoloScoreObjectiveTrackerConfig : ObjectiveTrackerConfig {
  int32_t TargetScore = 0;
};
FIELDS_OF(SoloScoreObjectiveTrackerConfig, ObjectiveTrackerConfig, TargetScore)

}  // namespace simulation
