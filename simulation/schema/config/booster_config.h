// What tunes boosters, knick-knacks and the bot's use of them.
#pragma once

#include <string>
#include <vector>

#include "simulation/schema/config/bubble_config.h"

namespace simulation {

// Holds the tuning data of boosters and knick-knacks as plain structs, with no methods and no
// checks of their own. RuntimeBoosterConfig ties a booster together: it refers to a behaviour, a
// power and an ultimate asset and, by bare id, to an AI asset. The ultimate and AI configs are two
// families, where a small base carries what is shared and a derived struct adds the numbers of one
// booster. Data files fill the members by name, and a member that a file leaves out keeps the
// initialiser written here.
struct BoosterBehaviourStaticConfig : SimAsset {
  bool AllowAutoload = false;
  bool AllowUseAsLastMoveInTurn = false;
  bool AutoLaunch = false;
  uint16_t BubblesToFullyCharge = 0;
};
// The names listed here are the keys in the data files, so renaming a member cuts it off from the
// files that set it.
FIELDS_OF(BoosterBehaviourStaticConfig, SimAsset, AllowAutoload, AllowUseAsLastMoveInTurn,
          AutoLaunch, BubblesToFullyCharge)

struct BoosterPowerConfig : SimAsset {
  // Attack and Health are unsigned 16-bit values: they end at 65535, and a negative result stored
  // back into them wraps round. Work out changes in a wider signed type first.
  uint16_t Attack = 0;
  uint16_t Health = 0;
  int32_t Level = 0;
  int32_t UltimateLevel = 0;
};
FIELDS_OF(BoosterPowerConfig, SimAsset, Attack, Health, Level, UltimateLevel)

struct RuntimeBoosterConfig : SimAsset {
  std::string Tag;
  // This member has the name of its config type. Inside this struct the plain name now means the
  // member, so the type would have to be written as simulation::BoosterBehaviourStaticConfig.
  AssetRefBoosterBehaviourStaticConfig BoosterBehaviourStaticConfig;
  AssetRefBoosterPowerConfig BoosterPowerConfig;
  // The reference is typed by the common base. To read more than UltimateRunnable from the asset,
  // code has to cast to the derived config, such as GizmoUltimateConfig.
  AssetRefBoosterUltimateConfig UltimateConfig;
  // Unlike the three typed references above, a bare id doesn't let the compiler check which class
  // of asset it leads to.
  AssetUid BoosterAIConfig;
};
FIELDS_OF(RuntimeBoosterConfig, SimAsset, Tag, BoosterBehaviourStaticConfig, BoosterPowerConfig,
          UltimateConfig, BoosterAIConfig)

// ---- the boosters' special shots

struct BoosterUltimateConfig : SimAsset {
  AssetRefRunnableDefinition UltimateRunnable;  // the booster's step sequence
};
FIELDS_OF(BoosterUltimateConfig, SimAsset, UltimateRunnable)

struct VadozedUzerororuUltimateConfig : BoosterUltimateConfig {
  uint16_t GuaranteedSecondariesAmount = 3;
  uint16_t NonGuaranteedSecondariesAmount = 2;
  uint8_t Radius = 0;
  uint8_t SecondaryExplosionsRangeMax = 10;
  // Set both ends of the range together. The defaults run from 2 to 10, but a file that only
  // lowers the Max to 1 keeps this Min of 2 and turns the range upside down; nothing here puts
  // them in order.
  uint8_t SecondaryExplosionsRangeMin = 2;
  bool CanTargetBubbles = false;
  bool CanTargetEmpty = false;
};
FIELDS_OF(VadozedUzerororuUltimateConfig, BoosterUltimateConfig, GuaranteedSecondariesAmount,
          NonGuaranteedSecondariesAmount, Radius, SecondaryExplosionsRangeMax,
          SecondaryExplosionsRangeMin, CanTargetBubbles, CanTargetEmpty)

struct VizodOUltimateConfig : BoosterUltimateConfig {
  int32_t RowsToConvert = 3;
  int32_t ScorePerBubble = 3;
  bool AffectEmpty = false;
  bool CollectBubbles = false;
};
FIELDS_OF(VizodOUltimateConfig, BoosterUltimateConfig, RowsToConvert, ScorePerBubble, AffectEmpty,
          CollectBubbles)

struct GizmoUltimateConfig : BoosterUltimateConfig {
  uint8_t Hits = 0;
  uint8_t MaxBounces = 0;
  uint8_t MaxCollectables = 0;
  uint8_t MaxConsecutiveStaticHits = 0;
  bool DestroyOnCeilingHit = false;
  int32_t ExplosionRadius = 0;
  bool ShouldExplodeOnEnd = false;
};
FIELDS_OF(GizmoUltimateConfig, BoosterUltimateConfig, Hits, MaxBounces, MaxCollectables,
          MaxConsecutiveStaticHits, DestroyOnCeilingHit, ExplosionRadius, ShouldExplodeOnEnd)

struct SmashUltimateConfig : BoosterUltimateConfig {
  // Fixed point here but uint8_t in GizmoUltimateConfig, so this one can hold 2.5 bounces. Code
  // shared by the two has to convert.
  FixedPoint MaxBounces;
  uint8_t MaxConsecutiveStaticHits = 0;
  FixedPoint ProjectileMaxBounces;
  uint8_t ProjectileMaxConsecutiveStaticHits = 0;
  uint8_t ProjectilesCount = 0;
};
FIELDS_OF(SmashUltimateConfig, BoosterUltimateConfig, MaxBounces, MaxConsecutiveStaticHits,
          ProjectileMaxBounces, ProjectileMaxConsecutiveStaticHits, ProjectilesCount)

struct GunnerUltimateConfig : BoosterUltimateConfig {
  uint8_t ProjectilesToFire = 0;
  int16_t ScorePerChange = 0;
  int16_t HealPerChange = 0;
};
FIELDS_OF(GunnerUltimateConfig, BoosterUltimateConfig, ProjectilesToFire, ScorePerChange,
          HealPerChange)

struct DadorovArarezezGuaranteedBubbleConfig {
  BubbleType GuaranteedType = BubbleType::Normal;
  int32_t Amount = 0;
};
LOCKSTEP_FIELDS(DadorovArarezezGuaranteedBubbleConfig, 283, GuaranteedType, Amount)

struct DadorovArarezezUltimateConfig : BoosterUltimateConfig {
  bool AutoTriggerGrenades = false;
  BubbleType DefaultShootingBubbleType = BubbleType::Normal;
  uint8_t DesiredTargetCount = 0;
  // Empty unless a file fills it. Entries aren't merged, so a type listed twice stays as two
  // entries with their own amounts.
  std::vector<DadorovArarezezGuaranteedBubbleConfig> GuaranteedBubbles;
  // DadorovArarezezBombConfig has this count and the next under the same names. They are separate
  // data, so a change to one asset leaves the other as it was.
  int32_t GuaranteedHitSecondariesCount = 0;
  int32_t NormalSecondariesCount = 0;
  int32_t ScoreOnActivation = 0;
  int32_t ScorePerSuccessfulTap = 0;
  int32_t ScorePerTurnedBubble = 0;
  bool TransformGrenade = false;
  BubbleType TransformProjectilesInto = BubbleType::Normal;
};
FIELDS_OF(DadorovArarezezUltimateConfig, BoosterUltimateConfig, AutoTriggerGrenades,
          DefaultShootingBubbleType, DesiredTargetCount, GuaranteedBubbles,
          GuaranteedHitSecondariesCount, NormalSecondariesCount, ScoreOnActivation,
          ScorePerSuccessfulTap, ScorePerTurnedBubble, TransformGrenade, TransformProjectilesInto)

struct EngineerUltimateConfig : BoosterUltimateConfig {
  int32_t BubblesToAdd = 0;
  int32_t ScorePerBubble = 0;
  // Off by default, so a file that sets ScorePerBubble has to set this switch as well if it is to
  // be on.
  bool AddScorePerBubble = false;
  bool PaintEmptySpaces = false;
  FixedCurve RowWeightDistribution;
  FixedVector2 MinMaxRowWeight;
  std::vector<BubbleType> BubblesToAvoidWhenNeighbouring;
  std::vector<BubbleWeightConfig> BubblesToNeighbour;
  std::vector<BubbleWeightConfig> BubblesToReplace;
  // A single entry held by value, so it exists even if no file mentions it: type Normal with
  // radius, weight and occurrences at 0.
  AreaBubbleWeightConfig DefaultBubbleToShoot;
  std::vector<AreaBubbleWeightConfig> BubblesToShootForEmptySpaces;
  std::vector<AreaBubbleWeightConfig> BubblesToShootForReplacement;
  std::vector<BubbleType> PaintableBubbles;
  // A second step sequence beside the inherited UltimateRunnable; a file for this config can name
  // both.
  AssetRefRunnableDefinition ProjectileRunnable;
  FixedPoint ProjectileSpeed;
  bool AlternateCreatedBubbles = false;
  bool AlternateBubbleOnce = false;
  BubbleType AlternatingTargetBubbleType = BubbleType::Normal;
  int32_t ScorePerAlternatedBubble = 0;
};
FIELDS_OF(EngineerUltimateConfig, BoosterUltimateConfig, BubblesToAdd, ScorePerBubble,
          AddScorePerBubble, PaintEmptySpaces, RowWeightDistribution, MinMaxRowWeight,
          BubblesToAvoidWhenNeighbouring, BubblesToNeighbour, BubblesToReplace,
          DefaultBubbleToShoot, BubblesToShootForEmptySpaces, BubblesToShootForReplacement,
          PaintableBubbles, ProjectileRunnable, ProjectileSpeed, AlternateCreatedBubbles,
          AlternateBubbleOnce, AlternatingTargetBubbleType, ScorePerAlternatedBubble)

// ---- how a bot values the boosters

struct BoosterAIConfig : SimAsset {
  // 1 is the neutral factor: a weight multiplied by it stays as it is.
  FixedPoint BoosterWeightMultiplier = 1;
};
FIELDS_OF(BoosterAIConfig, SimAsset, BoosterWeightMultiplier)

struct DuvadovizAIConfig : BoosterAIConfig {
  int32_t DefaultNeighborWeight = 0;
  int32_t MaxRowHeightWeight = 0;
  FixedCurve RowHeightPreferenceCurve;
  std::vector<BubbleWeightConfig> BubblePreferences;
};
FIELDS_OF(DuvadovizAIConfig, BoosterAIConfig, DefaultNeighborWeight, MaxRowHeightWeight,
          RowHeightPreferenceCurve, BubblePreferences)

struct VizodOAIConfig : BoosterAIConfig {
  int32_t DefaultBubbleWeight = 0;
  int32_t EmptyPositionWeight = 0;
  int32_t LastMoveBlockWeight = 0;
  // BubblePreferences is declared anew in three of the AI configs and is missing from the base, so
  // code that holds a BoosterAIConfig must know the derived type to read it.
  std::vector<BubbleWeightConfig> BubblePreferences;
};
FIELDS_OF(VizodOAIConfig, BoosterAIConfig, DefaultBubbleWeight, EmptyPositionWeight,
          LastMoveBlockWeight, BubblePreferences)

struct GizmoAIConfig : BoosterAIConfig {
  FixedCurve AnglePreferenceCurve;
  std::vector<BubbleType> BlockingTypes;
  std::vector<BubbleWeightConfig> BubblePreferences;
  FixedPoint CastAngleRange;
  FixedPoint CastLength;
  FixedPoint CastRadius;
  FixedPoint MaxAngleWeight;
  int32_t ScanStepsCount = 0;
};
FIELDS_OF(GizmoAIConfig, BoosterAIConfig, AnglePreferenceCurve, BlockingTypes, BubblePreferences,
          CastAngleRange, CastLength, CastRadius, MaxAngleWeight, ScanStepsCount)

struct SmashAIConfig : BoosterAIConfig {
  FixedPoint HorizontalOrVertical;
  FixedPoint OpenToBottomPenalty01;
  FixedPoint OpenToWallPenalty01;
  FixedCurve RowHeightPreferenceCurve;
};
FIELDS_OF(SmashAIConfig, BoosterAIConfig, HorizontalOrVertical, OpenToBottomPenalty01,
          OpenToWallPenalty01, RowHeightPreferenceCurve)

struct DadorovArarezezAIConfig : BoosterAIConfig {
  int32_t GeneratedMovesAmount = 10;
  FixedPoint MinMissChance = 0.1_fp;
  // Built from the raw value because the literal would give another number: 9 * 6553 is 58977,
  // while 0.9 * 65536 is cut to 58982. Swapping in 0.9_fp would shift the simulation's results by
  // those 5 raw units.
  FixedPoint MaxMissChance = FixedPoint::FromRaw(int64_t{58977});  // nine times the raw value above
  FixedPoint TapTimingMin;
  FixedPoint TapTimingMax;
};
FIELDS_OF(DadorovArarezezAIConfig, BoosterAIConfig, GeneratedMovesAmount, MinMissChance,
          MaxMissChance, TapTimingMin, TapTimingMax)

// ---- knick-knacks

struct BaseKnickKnackConfig : SimAsset {
  // Bots may use a knick-knack unless its file says otherwise. The key starts with a small letter,
  // unlike the other keys here.
  bool isBotUseable = true;
};
FIELDS_OF(BaseKnickKnackConfig, SimAsset, isBotUseable)

struct LaserKnickKnackConfig : BaseKnickKnackConfig {
  // Declared in both knick-knack configs and not in their base, so a BaseKnickKnackConfig alone
  // doesn't give access to it.
  AssetRefRunnableDefinition Runnable;  // starts when the knick-knack is selected
};
FIELDS_OF(LaserKnickKnackConfig, BaseKnickKnackConfig, Runnable)

struct ScissorsKnickKnackConfig : BaseKnickKnackConfig {
  AssetRefRunnableDefinition Runnable;
};
FIELDS_OF(ScissorsKnickKnackConfig, BaseKnickKnackConfig, Runnable)

}  // namespace simulation
