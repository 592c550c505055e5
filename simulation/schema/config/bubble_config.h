// The catalogue of bubbles: how each type is launched and built, and the tuning of its own.
#pragma once

#include <string>
#include <vector>

#include "simulation/schema/config/game_config.h"

namespace simulation {

// Lengths of a ballistic flight, sampled every `Resolution` units of straight distance.
struct BallisticPathLut : SimAsset {
  // Neighbouring entries lie one Resolution apart, so the table has to be rebuilt if Resolution
  // changes. At a Resolution of 0.5, eight entries cover 4 units of straight distance.
  std::vector<FixedPoint> Values;
  FixedPoint Resolution;
};
FIELDS_OF(BallisticPathLut, SimAsset, Values, Resolution)

struct BubbleConfig {
  BubbleType Type = BubbleType::Normal;
  // The type is qualified because the member takes its name: within the struct, a plain LaunchType
  // means this member.
  simulation::LaunchType LaunchType = simulation::LaunchType::None;
  // Refers to the base type, while the asset is often a derived one such as BombConfig. Type and
  // the class of this asset are set separately, and nothing here makes them agree.
  AssetRefSpecialBubbleConfig Config;
  AssetRefEntityTemplate EntityPrototype;
  AssetRefBallisticPathLut BallisticPathLut;  // its own flight table; empty takes the common one
  uint8_t Priority = 0;
};
FIELDS(BubbleConfig, Type, LaunchType, Config, EntityPrototype, BallisticPathLut, Priority)

struct BubbleConfigSet : SimAsset {
  // A plain list without a key: the struct itself doesn't stop two entries from having the same
  // Type.
  std::vector<BubbleConfig> BubbleConfigs;
};
FIELDS_OF(BubbleConfigSet, SimAsset, BubbleConfigs)

// ---- the tuning of single types

struct SpecialBubbleConfig : SimAsset {
  // The fields of this struct can be set in the file of any config derived from it, next to that
  // config's own, since base and derived members share one flat object.
  int32_t Score = 0;
  FixedPoint LaunchSpeed = 1;
  bool AddToBoard = true;  // a ballistic shot takes its cell on the board when it starts
  bool CanRotate = false;
  bool IsBooster = false;
};
FIELDS_OF(SpecialBubbleConfig, SimAsset, Score, LaunchSpeed, AddToBoard, CanRotate, IsBooster)

struct StoneConfig : SpecialBubbleConfig {
  // 16 bits unsigned here, but AnchorConfig has a signed 32-bit HitPoints under another name. The
  // two have no common member, so code for one doesn't serve the other.
  uint16_t StartingHitPoints = 0;
};
FIELDS_OF(StoneConfig, SpecialBubbleConfig, StartingHitPoints)

struct AnchorConfig : SpecialBubbleConfig {
  int32_t HitPoints = 0;
};
FIELDS_OF(AnchorConfig, SpecialBubbleConfig, HitPoints)

struct BombConfig : SpecialBubbleConfig {
  // A radius of 2.75 therefore reaches as far as one of 2.
  FixedPoint Radius;          // its whole part, in rings
  // Counted in ticks, whereas JokerConfig and RocketProjectileBubbleConfig give their times in
  // seconds. Convert before comparing them.
  uint16_t TriggerDelay = 0;  // ticks
};
FIELDS_OF(BombConfig, SpecialBubbleConfig, Radius, TriggerDelay)

struct ClusterBombConfig : BombConfig {
  BubbleType ProjectileBubbleType = BubbleType::Normal;
  // The length of this list decides how many rings are searched, so {5, 3, 1} stands for three
  // rings with falling weights. Adding an entry widens the search as well as adding a weight.
  std::vector<int32_t> WeightPerRadius;  // by ring; as many as are searched
  FixedPoint ClustersFlightSpeed;
  bool ExplodeOnHitOrMatch = true;
  bool FireSingleType = false;
  BubbleHook TriggerHook = BubbleHook::None;
  // Two separate ranges, for guaranteed and for normal hits, both 0 to 0 by default. A file that
  // raises a Min has to raise its Max too, or a Min of 2 would stand above a Max of 0.
  int32_t GuaranteedHitsRangeMin = 0;
  int32_t GuaranteedHitsRangeMax = 0;
  int32_t NormalHitsRangeMin = 0;
  int32_t NormalHitsRangeMax = 0;
};
FIELDS_OF(ClusterBombConfig, BombConfig, ProjectileBubbleType, WeightPerRadius, ClustersFlightSpeed,
          ExplodeOnHitOrMatch, FireSingleType, TriggerHook, GuaranteedHitsRangeMin,
          GuaranteedHitsRangeMax, NormalHitsRangeMin, NormalHitsRangeMax)

struct DadorovArarezezBombConfig : ClusterBombConfig {
  // These counts come on top of the four range ends inherited from ClusterBombConfig, which stay
  // present and can be set in the same file.
  int32_t GuaranteedHitSecondariesCount = 0;
  int32_t NormalSecondariesCount = 0;
};
FIELDS_OF(DadorovArarezezBombConfig, ClusterBombConfig, GuaranteedHitSecondariesCount,
          NormalSecondariesCount)

struct PainterBombConfig : BombConfig {
  std::vector<BubbleWeightConfig> BubblesToPaint;
  std::vector<BubbleType> AffectedBubbles;
  bool PaintEmptySpaces = false;
};
FIELDS_OF(PainterBombConfig, BombConfig, BubblesToPaint, AffectedBubbles, PaintEmptySpaces)

// One weighted choice of a bubble to place.
struct AreaBubbleWeightConfig {
  uint8_t SpawnRadius = 0;
  // Qualified for the same reason as LaunchType in BubbleConfig: the member hides the type's name.
  simulation::BubbleType BubbleType = simulation::BubbleType::Normal;
  int32_t Weight = 0;
  // The default of 0 means that the entry may not be taken at all, so an entry that is meant to be
  // used needs a number of its own.
  int32_t occurrences = 0;  // how many more times it may be taken
};
LOCKSTEP_FIELDS(AreaBubbleWeightConfig, 239, SpawnRadius, BubbleType, Weight, occurrences)

struct PainterClusterBombConfig : ClusterBombConfig {
  // PainterBombConfig has a list of the same name but with another element type. This struct
  // derives from ClusterBombConfig and not from PainterBombConfig, so a cast to the latter fails.
  std::vector<AreaBubbleWeightConfig> BubblesToPaint;
  std::vector<BubbleType> AffectedBubbles;
  bool PaintEmptySpaces = false;
  bool RandomizeProjectileBubbleTypes = false;
};
FIELDS_OF(PainterClusterBombConfig, ClusterBombConfig, BubblesToPaint, AffectedBubbles,
          PaintEmptySpaces, RandomizeProjectileBubbleTypes)

struct EdgeRotationConfig {
  int32_t MaxDistanceFromEdge = 0;
  std::vector<int32_t> ValidAngles;  // degrees
};
FIELDS(EdgeRotationConfig, MaxDistanceFromEdge, ValidAngles)

struct RocketLauncherConfig : SpecialBubbleConfig {
  std::string EdgeRotationConfigTooltip;
  int32_t RotationDegrees = 0;  // -90: rockets fly at its own angle, as mirrored patterns need
  uint16_t TriggerDelay = 0;    // ticks
  uint8_t EffectVariant = 0;    // for its view
  bool DoubleSided = false;
  FixedPoint RotationSpeed;
  uint16_t ProjectileHitPoints = 0;
  // Left and right have their own lists, so a mirrored setup has to be written out on both sides.
  // An entry joins a distance with the angles that go with it.
  std::vector<EdgeRotationConfig> LeftRotationConfigs;
  std::vector<EdgeRotationConfig> RightRotationConfigs;
  std::vector<int32_t> DefaultValidAngles;  // degrees
};
FIELDS_OF(RocketLauncherConfig, SpecialBubbleConfig, EdgeRotationConfigTooltip, RotationDegrees,
          TriggerDelay, EffectVariant, DoubleSided, RotationSpeed, ProjectileHitPoints,
          LeftRotationConfigs, RightRotationConfigs, DefaultValidAngles)

struct RocketProjectileBubbleConfig : SpecialBubbleConfig {
  FixedPoint Force;
  uint8_t MaxBounces = 0;
  // In seconds, and 2 unless a file says otherwise; the launcher's TriggerDelay is in ticks.
  FixedPoint ExplodeAfterSeconds = 2;
};
FIELDS_OF(RocketProjectileBubbleConfig, SpecialBubbleConfig, Force, MaxBounces, ExplodeAfterSeconds)

struct JokerConfig : SpecialBubbleConfig {
  FixedPoint InfectionDelaySeconds;
};
FIELDS_OF(JokerConfig, SpecialBubbleConfig, InfectionDelaySeconds)

struct SpikedConfig : SpecialBubbleConfig {
  // Empty by default, which leaves no type ignored.
  std::vector<BubbleType> IgnoreHitsFromTypes;
};
FIELDS_OF(SpikedConfig, SpecialBubbleConfig, IgnoreHitsFromTypes)

struct BubbleDefinition {
  uint8_t SubType = 0;
  BubbleType Type = BubbleType::Normal;
};
LOCKSTEP_FIELDS(BubbleDefinition, 251, SubType, Type)

struct EmitterConfig : SpecialBubbleConfig {
  bool FillEmptySpaces = false;
  // A whole number, unlike the fixed-point Radius of BombConfig, so there is no fraction to cut
  // off.
  int32_t Radius = 0;  // rings
  std::vector<BubbleType> ReplaceableBubbles;
  // The order in the file is kept, and a step names a sub type along with its type. The same step
  // may stand in the list more than once.
  std::vector<BubbleDefinition> SpawnBubbleCycle;
};
FIELDS_OF(EmitterConfig, SpecialBubbleConfig, FillEmptySpaces, Radius, ReplaceableBubbles,
          SpawnBubbleCycle)

struct CollectableCyclerConfig : SpecialBubbleConfig {
  std::vector<BubbleDefinition> CycleTypes;
};
FIELDS_OF(CollectableCyclerConfig, SpecialBubbleConfig, CycleTypes)

struct BoosterFillBubbleConfig : SpecialBubbleConfig {
  int32_t Amount = 0;
};
FIELDS_OF(BoosterFillBubbleConfig, SpecialBubbleConfig, Amount)

struct ExtraTimeConfig : SpecialBubbleConfig {
  FixedPoint TimeToAdd;
};
FIELDS_OF(ExtraTimeConfig, SpecialBubbleConfig, TimeToAdd)

struct ExtraHealthConfig : SpecialBubbleConfig {
  int32_t HealthAmount = 0;
};
FIELDS_OF(ExtraHealthConfig, SpecialBubbleConfig, HealthAmount)

struct BasicDamageConfig : SpecialBubbleConfig {
  int32_t ExtraDamage = 0;
};
FIELDS_OF(BasicDamageConfig, SpecialBubbleConfig, ExtraDamage)

struct MultiplierBubbleConfig : SpecialBubbleConfig {};
// Adds nothing to its base, but being a class of its own lets a data file name it and lets code
// tell it apart by type. The empty structs further down work the same way.
FIELDS_OF(MultiplierBubbleConfig, SpecialBubbleConfig)

struct DetonatorConfig : SpecialBubbleConfig {
  std::vector<BubbleType> AffectedBubbles;
  AssetRefRunnableDefinition MainRunnable;
  AssetRefRunnableDefinition ProjectileRunnable;
};
FIELDS_OF(DetonatorConfig, SpecialBubbleConfig, AffectedBubbles, MainRunnable, ProjectileRunnable)

struct BubblesChangerBubbleConfig : SpecialBubbleConfig {
  // Joker here, where the other bubble types in this header default to Normal: a file without this
  // key still changes bubbles into something special.
  BubbleType ChangeToType = BubbleType::Joker;
  FixedPoint FlightSpeed = 3;
  // The literal is cut to 655 raw units, as 0.01 * 65536 is 655.36. The true step is therefore
  // slightly below a hundredth.
  FixedPoint FlightAcceleration = 0.01_fp;
  FixedPoint FlightPadding = 2;
  FixedPoint FlightVerticalPositionOffset = 2;
  FixedPoint FlightMaxSpeed = 2;
};
FIELDS_OF(BubblesChangerBubbleConfig, SpecialBubbleConfig, ChangeToType, FlightSpeed,
          FlightAcceleration, FlightPadding, FlightVerticalPositionOffset, FlightMaxSpeed)

struct VadozedUzerororuBubbleConfig : SpecialBubbleConfig {
  // Separate from the inherited LaunchSpeed, which also starts at 1; changing one leaves the other
  // alone.
  FixedPoint SecondaryFlightSpeed = 1;
};
FIELDS_OF(VadozedUzerororuBubbleConfig, SpecialBubbleConfig, SecondaryFlightSpeed)

struct GizmoBubbleConfig : SpecialBubbleConfig {
  FixedPoint Force;
  FixedPoint Speed;
};
FIELDS_OF(GizmoBubbleConfig, SpecialBubbleConfig, Force, Speed)

struct SmashBubbleConfig : SpecialBubbleConfig {};
FIELDS_OF(SmashBubbleConfig, SpecialBubbleConfig)
struct GunnerBubbleConfig : SpecialBubbleConfig {};
FIELDS_OF(GunnerBubbleConfig, SpecialBubbleConfig)
struct GunnerJokerConfig : SpecialBubbleConfig {};
FIELDS_OF(GunnerJokerConfig, SpecialBubbleConfig)
struct DadorovArarezezBubbleConfig : SpecialBubbleConfig {};
FIELDS_OF(DadorovArarezezBubbleConfig, SpecialBubbleConfig)
struct EngineerBubbleConfig : SpecialBubbleConfig {};
FIELDS_OF(EngineerBubbleConfig, SpecialBubbleConfig)

}  // namespace simulation
