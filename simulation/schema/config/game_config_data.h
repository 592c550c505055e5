// The tuning that all modes share.
#pragma once

#include <string>
#include <vector>

#include "simulation/schema/config/bubble_config.h"
#include "simulation/schema/config/game_config.h"

namespace simulation {

// FindConfig takes it by reference only, so this declaration is enough and the full definition
// isn't needed here.
struct Bubble;

struct BotConfig {
  std::string Key;
  AssetRefAiBotConfig Bot;
};
// Names the members a second time, so a member added to a struct has to be added to its list as
// well, here and in the structs below.
FIELDS(BotConfig, Key, Bot)

struct AiConfig {
  // A list rather than a map: nothing here keeps two entries from carrying the same Key.
  std::vector<BotConfig> Bots;
};
FIELDS(AiConfig, Bots)

struct DetachConfig {  // what falls off
  // The two ends of a range packed into one vector, not a position. These are degrees, while
  // AngleRange in UsefulBubbleCheckerConfig is in radians, so a value can't move from one to the
  // other unconverted.
  FixedVector2 AngleRangeDegrees;
  FixedVector2 ForceRange;
  FixedPoint FloorCollisionLifetimeSeconds;
};
FIELDS(DetachConfig, AngleRangeDegrees, ForceRange, FloorCollisionLifetimeSeconds)

struct AnimationConfig {
  DetachConfig Detach;
  // Whole ticks, so how long it lasts depends on the tick rate; the durations below are seconds
  // and don't.
  int32_t GameOverBubbleDeathDelayPerRow = 1;  // ticks
  FixedPoint MatchAnimationBaseDuration;
  FixedPoint MatchAnimationPadding;
  // Time for a step rather than a rate, so a larger value makes a slower animation: at 0.05, a
  // bubble four steps from the hit gets 0.2 seconds from this part.
  FixedPoint MatchAnimationSpeed;  // seconds for each step away from the hit
  FixedPoint PostMoveDelay;
  FixedPoint PostTurnDelay;
  int32_t RippleRadius = 0;
  FixedPoint SplineAnimationSpeedMultiplier = 1;
};
FIELDS(AnimationConfig, Detach, GameOverBubbleDeathDelayPerRow, MatchAnimationBaseDuration,
       MatchAnimationPadding, MatchAnimationSpeed, PostMoveDelay, PostTurnDelay, RippleRadius,
       SplineAnimationSpeedMultiplier)

struct BoardConfig {
  // Bytes, so at most 255 each way: 255 * 255 is 65025 cells, which still fits an unsigned 16-bit
  // index.
  uint8_t BoardHeight = 0;
  uint8_t BoardWidth = 0;
  AssetRefRunnableDefinition BubbleShiftRunnable;
  bool ImmediatelyDetachIslands = false;
  uint8_t MinRows =
      0;  // the rows that are played in; refills keep the lowest bubble in the last of them
  FixedPoint MovePathRadiusFactor;
  bool WallsAreAnchors = false;
};
FIELDS(BoardConfig, BoardHeight, BoardWidth, BubbleShiftRunnable, ImmediatelyDetachIslands, MinRows,
       MovePathRadiusFactor, WallsAreAnchors)

struct BubblesConfig {
  FixedPoint BubbleShotSpeed;
  FixedPoint BubbleSize;
  AssetRefEntityTemplate DetachedBubble;
  // Not the unit of FloorCollisionLifetimeSeconds in DetachConfig: at 60 ticks a second, say, 120
  // here and 2 there are the same time.
  int32_t DetachedBubbleLifetime = 0;  // ticks
  bool LimitBubblesInTray = false;
  int32_t MaxBubblesInTray = 0;
  bool HighlightChangedBubbles = false;  // for the client
};
FIELDS(BubblesConfig, BubbleShotSpeed, BubbleSize, DetachedBubble, DetachedBubbleLifetime,
       LimitBubblesInTray, MaxBubblesInTray, HighlightChangedBubbles)

struct BoosterFillFromMatchConfig {
  int32_t Amount = 0;
  // Off by default, as in the other groups with a switch of this name, so data that leaves the
  // group out doesn't turn it on.
  bool Enabled = false;
};
FIELDS(BoosterFillFromMatchConfig, Amount, Enabled)

struct ExtraMovePerScoreConfig {  // no rule reads it
  bool Enabled = false;
  int32_t MinScore = 0;
};
FIELDS(ExtraMovePerScoreConfig, Enabled, MinScore)

struct ExtraTimePerBoosterLaunchConfig {
  bool Enabled = false;
  FixedPoint TimePerLaunch;
};
FIELDS(ExtraTimePerBoosterLaunchConfig, Enabled, TimePerLaunch)

struct ExtraTimePerKnickKnackActivationConfig {
  bool Enabled = false;
  FixedPoint TimePerActivation;
};
FIELDS(ExtraTimePerKnickKnackActivationConfig, Enabled, TimePerActivation)

struct ExtraTimePerMatchConfig {
  bool Enabled = false;
  FixedPoint MinTimePerMatch;
  FixedPoint ReducedExtraTimePerMatch;
  FixedPoint StartTimePerMatch;
};
FIELDS(ExtraTimePerMatchConfig, Enabled, MinTimePerMatch, ReducedExtraTimePerMatch,
       StartTimePerMatch)

struct MiscConfig {
  FixedVector2 BoardOffset;
  FixedPoint PreFinishGameDelay = 2;
  bool ShowAimTargetCursor = false;  // no rule reads it
};
FIELDS(MiscConfig, BoardOffset, PreFinishGameDelay, ShowAimTargetCursor)

struct GameModeRunnableConfigs {
  AssetRefRunnableDefinition RowDropRunnable;
  AssetRefRunnableDefinition ShuffleSpecialBubblesRunnable;
};
FIELDS(GameModeRunnableConfigs, RowDropRunnable, ShuffleSpecialBubblesRunnable)

struct PhysicsConfig {
  int32_t ConsecutiveStaticCollisionDebounceTicks = 1;
};
FIELDS(PhysicsConfig, ConsecutiveStaticCollisionDebounceTicks)

struct RulesConfig {
  bool BoosterFillOnlyFromMatches = false;  // no rule reads it
  bool ForceOwnColorBubbleOnTurnStart = false;
  bool MatchesAlertNeighbors = false;
};
FIELDS(RulesConfig, BoosterFillOnlyFromMatches, ForceOwnColorBubbleOnTurnStart,
       MatchesAlertNeighbors)

struct ScoringConfig {
  int32_t DetachBubbleScore = 0;
  // Fixed point, as lockstep play needs: each machine must reach the same score to the last bit,
  // which floats don't promise.
  FixedPoint MatchScoreMultiplier;
  int32_t ScoreExponent = 0;
  FixedPoint ScoreMultiplierIncrement;
  FixedPoint ScoreMultiplierInitial;
};
FIELDS(ScoringConfig, DetachBubbleScore, MatchScoreMultiplier, ScoreExponent,
       ScoreMultiplierIncrement, ScoreMultiplierInitial)

struct SubtypeDistributionConfig {
  int32_t Base = 0;
  int32_t Exponent = 0;
  FixedPoint Multiplier;
};
FIELDS(SubtypeDistributionConfig, Base, Exponent, Multiplier)

struct UsefulBubbleCheckerConfig {
  FixedPoint AngleRange;  // radians
  bool Enabled = false;
  int32_t Steps = 0;
};
FIELDS(UsefulBubbleCheckerConfig, AngleRange, Enabled, Steps)

struct GameConfigData {
  AiConfig Ai;
  AnimationConfig Animations;
  AssetRefBallisticPathLut BallisticPathLut;
  BoardConfig Board;
  BoosterFillFromMatchConfig BoosterFillFromMatch;
  BubblesConfig Bubble;
  // A reference, not the catalogue itself. The catalogue has to be reached through the frame,
  // which is why BubbleConfigSet and FindConfig take one.
  AssetRefBubbleConfigSet BubbleConfigs;
  std::vector<AssetRefBaseKnickKnackConfig> DefaultKnickKnacksConfigs;
  ExtraMovePerScoreConfig ExtraMovePerScore;
  ExtraTimePerBoosterLaunchConfig ExtraTimePerBoosterLaunch;
  ExtraTimePerKnickKnackActivationConfig ExtraTimePerKnickKnackActivation;
  ExtraTimePerMatchConfig ExtraTimePerMatch;
  MiscConfig Misc;
  GameModeRunnableConfigs GameModeRunnables;
  PhysicsConfig Physics;
  RulesConfig Rules;
  ScoringConfig Scoring;
  AssetRefSkipTurnButtonConfig SkipTurnButtonConfig;
  SubtypeDistributionConfig SubtypeDistribution;
  AssetRefTurnBannerConfig TurnBanner;
  UsefulBubbleCheckerConfig UsefulBubbleChecker;

  // The catalogue of bubbles, and the entry of a type in it: none when it isn't there.
  const std::vector<BubbleConfig>& BubbleConfigSet(const Frame& f) const;
  // The type is qualified because the member Bubble above, a BubblesConfig, hides the struct of
  // that name inside this class.
  const BubbleConfig* FindConfig(const Frame& f, const simulation::Bubble& bubble) const;
  // For callers that have a type but no bubble. The result is a pointer so that a type without an
  // entry can be told by null; check it before use.
  const BubbleConfig* FindConfig(const Frame& f, BubbleType type) const;
  // The type's own tuning; none when it has none, or one of another class.
  template <class T>
  const T* FindConfig(const Frame& f, const simulation::Bubble& bubble) const;
  // The wanted class can't be deduced from the arguments, so the caller names it in angle
  // brackets. Null doesn't tell a type without tuning from one whose tuning is of another class.
  template <class T>
  const T* FindConfig(const Frame& f, BubbleType type) const;
};
FIELDS(GameConfigData, Ai, Animations, BallisticPathLut, Board, BoosterFillFromMatch, Bubble,
       BubbleConfigs, DefaultKnickKnacksConfigs, ExtraMovePerScore, ExtraTimePerBoosterLaunch,
       ExtraTimePerKnickKnackActivation, ExtraTimePerMatch, Misc, GameModeRunnables, Physics, Rules,
       Scoring, SkipTurnButtonConfig, SubtypeDistribution, TurnBanner, UsefulBubbleChecker)

struct BasicGameConfig : SimAsset {
  // Held by value: the wrapper adds only what makes the tuning an asset that a GameConfig can
  // refer to.
  GameConfigData Config;
};
FIELDS_OF(BasicGameConfig, SimAsset, Config)

}  // namespace simulation
