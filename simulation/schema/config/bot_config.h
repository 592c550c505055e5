// The character of a bot: how it sees, hesitates, aims and errs.
#pragma once

#include <vector>

#include "lockstep/math/fixed_random.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation {

using lockstep::FrameRandom;

// Describes a bot as data: one large asset of weights, curves, chances and waiting times, most of
// the timing given as ranges to draw from. A range turns a position between 0 and 1 into a value
// between its ends, and the duration range adds a span that shrinks as the turn goes on. The draws
// take the generator from the caller, so the configs themselves hold no random state and aren't
// changed by a draw.
struct AiBotFPRange {
  FixedPoint Min;
  FixedPoint Max;
  FixedCurve Curve;

  FixedPoint GetAtT(FixedPoint t) const;
  FixedPoint GetRandom(FrameRandom& rng) const;
};
FIELDS(AiBotFPRange, Min, Max, Curve)

struct AiBotDurationRange : AiBotFPRange {
  FixedPoint DownscaleDuration;  // when the range has shrunk as far as it does
  // The share of Max - Min that is gone once DownscaleDuration is reached: 0.25 leaves three
  // quarters of the span, 0 leaves it whole. Min stays where it is.
  FixedPoint DownscaleAmount;

  // Late in a turn the range is narrower. One draw, whatever the range.
  FixedPoint GetTurnAffectedRandom(FrameRandom& rng, FixedPoint turnTime) const;
};
FIELDS_OF(AiBotDurationRange, AiBotFPRange, DownscaleDuration, DownscaleAmount)

struct AiBotConfig : SimAsset {
  // A compile-time constant and not a field, so no file can set it. Nothing here holds Randomness
  // to it.
  static constexpr uint8_t MaxRandomness = 3;

  int32_t BotElo = 0;
  // A list in a file replaces this default and isn't added to it: a file with only Gunner leaves
  // out BouncingBooster.
  std::vector<BoosterType> UnlockedBoosters = {BoosterType::BouncingBooster};
  FixedPoint HpPercentage = 1;
  uint8_t Randomness = 0;
  FixedPoint BaseDecisiveness;
  FixedPoint TimeToFullDecisiveness;
  FixedCurve DecisivenessChangeCurve;
  int32_t MaxMindChangesPerMove = 10;
  bool UseBoosterImmediately = false;
  FixedCurve ShotPreference;
  int32_t EasyShotsAddedWeight = 0;
  FixedCurve ShotDifficultyIncreaseCurve;
  // An offset, in spite of the type's name: the duration range is used here for its shrinking
  // span, as it is for AimAnimationAngleOffset below.
  AiBotDurationRange ShotMaxAimOffset;
  FixedCurve BubbleAimOffsetRandomCurve;
  FixedPoint MissChance;
  AiBotFPRange KnickKnackWeightRange;
  AiBotFPRange BoosterWeightRange;
  FixedPoint BoosterMinMoveQuality;
  int32_t BoosterMinMoveOptions = 0;
  int32_t SelfBoostingAddedWeight = 0;
  int32_t RivalBoostingAddedWeight = 0;
  std::vector<BubbleWeightConfig> SingleBubbleShotPreferences;
  std::vector<BubbleWeightConfig> BubblesAddedWeight;
  AiBotDurationRange WaitBeforeSelectDurationRange;
  AiBotDurationRange SelectDurationRange;
  AiBotDurationRange WaitBeforeAimDurationRange;
  AiBotDurationRange AimDirectDurationRange;
  AiBotDurationRange AimAnimationAngleOffset;
  AiBotDurationRange AimBallisticDurationRange;
  AiBotDurationRange WaitBeforeShootDurationRange;
  AiBotDurationRange WaitBeforeKnickKnackActivation;
  AiBotDurationRange WaitBetweenIndecisionMoves;
  int32_t ChainScanSteps = 20;
  int32_t DifficultyScanSteps = 2;
  int32_t OptionCountRequiredForMaxIndecisiveness = 3;
};
FIELDS_OF(AiBotConfig, SimAsset, BotElo, UnlockedBoosters, HpPercentage, Randomness,
          BaseDecisiveness, TimeToFullDecisiveness, DecisivenessChangeCurve, MaxMindChangesPerMove,
          UseBoosterImmediately, ShotPreference, EasyShotsAddedWeight, ShotDifficultyIncreaseCurve,
          ShotMaxAimOffset, BubbleAimOffsetRandomCurve, MissChance, KnickKnackWeightRange,
          BoosterWeightRange, BoosterMinMoveQuality, BoosterMinMoveOptions, SelfBoostingAddedWeight,
          RivalBoostingAddedWeight, SingleBubbleShotPreferences, BubblesAddedWeight,
          WaitBeforeSelectDurationRange, SelectDurationRange, WaitBeforeAimDurationRange,
          AimDirectDurationRange, AimAnimationAngleOffset, AimBallisticDurationRange,
          WaitBeforeShootDurationRange, WaitBeforeKnickKnackActivation, WaitBetweenIndecisionMoves,
          ChainScanSteps, DifficultyScanSteps, OptionCountRequiredForMaxIndecisiveness)

}  // namespace simulation
