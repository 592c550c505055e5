// Typed references to the data assets of a match. The number beside each keeps equal ids of
// different classes apart in hashes; it never changes.
#pragma once

#include "lockstep/frame/handles.h"

namespace lockstep {
// Declared in their own namespace: the same lines inside simulation would introduce new, unrelated
// types, and the aliases at the end would point to those.
struct EntityTemplate;
struct SimMap;
struct SimSettings;
}  // namespace lockstep

namespace simulation {

using lockstep::AssetRef;
using lockstep::AssetUid;

// Names alone are enough here, since an alias only passes the class on as a template argument.
// Code that reads a config's fields has to include its definition. The list is sorted by name, and
// the aliases below follow the same order with ascending primes from 73 to 227. A class added in
// the middle takes an unused number and leaves its neighbours' numbers alone, even if the sequence
// is then no longer ascending.
struct AiBotConfig;
struct BallisticPathLut;
// The aliases below name only this base for knick-knacks and none of the concrete classes, such as
// LaserKnickKnackConfig. Code that needs the concrete class has to cast.
struct BaseKnickKnackConfig;
struct BasicGameConfig;
// Trackers are handled differently: the general ObjectiveTrackerConfig and the modes' own configs
// each have an alias. These are separate types with separate numbers, 167 and 97 for this one, so
// a change of a field from one to the other also changes what goes into a hash.
struct BattleObjectiveTrackerConfig;
struct BombConfig;
struct BoosterAIConfig;
struct BoosterBehaviourStaticConfig;
struct BoosterFillBubbleConfig;
struct BoosterPowerConfig;
struct BoosterUltimateConfig;
struct BotBoosterOptionsConfig;
struct BubbleConfigSet;
struct ClusterBombConfig;
struct GameConfig;
struct JokerConfig;
struct LaserObjectiveTrackerConfig;
struct MultiplierObjectiveTrackerConfig;
struct ObjectiveTrackerConfig;
struct PatternConfig;
struct RunnableDefinition;
struct RuntimeBoosterConfig;
struct ScoreObjectiveTrackerConfig;
struct SkipTurnButtonConfig;
struct SoloScoreObjectiveTrackerConfig;
struct SpecialBubbleConfig;
struct SpikedConfig;
struct TurnBannerConfig;
struct WallConfig;

using AssetRefAiBotConfig = AssetRef<AiBotConfig, 73>;
using AssetRefBallisticPathLut = AssetRef<BallisticPathLut, 79>;
using AssetRefBaseKnickKnackConfig = AssetRef<BaseKnickKnackConfig, 83>;
using AssetRefBasicGameConfig = AssetRef<BasicGameConfig, 89>;
using AssetRefBattleObjectiveTrackerConfig = AssetRef<BattleObjectiveTrackerConfig, 97>;
using AssetRefBombConfig = AssetRef<BombConfig, 101>;
using AssetRefBoosterAIConfig = AssetRef<BoosterAIConfig, 103>;
using AssetRefBoosterBehaviourStaticConfig = AssetRef<BoosterBehaviourStaticConfig, 107>;
using AssetRefBoosterFillBubbleConfig = AssetRef<BoosterFillBubbleConfig, 109>;
using AssetRefBoosterPowerConfig = AssetRef<BoosterPowerConfig, 113>;
using AssetRefBoosterUltimateConfig = AssetRef<BoosterUltimateConfig, 127>;
using AssetRefBotBoosterOptionsConfig = AssetRef<BotBoosterOptionsConfig, 131>;
using AssetRefBubbleConfigSet = AssetRef<BubbleConfigSet, 137>;
using AssetRefClusterBombConfig = AssetRef<ClusterBombConfig, 139>;
using AssetRefGameConfig = AssetRef<GameConfig, 149>;
using AssetRefJokerConfig = AssetRef<JokerConfig, 151>;
using AssetRefLaserObjectiveTrackerConfig = AssetRef<LaserObjectiveTrackerConfig, 157>;
using AssetRefMultiplierObjectiveTrackerConfig = AssetRef<MultiplierObjectiveTrackerConfig, 163>;
using AssetRefObjectiveTrackerConfig = AssetRef<ObjectiveTrackerConfig, 167>;
using AssetRefPatternConfig = AssetRef<PatternConfig, 173>;
using AssetRefRunnableDefinition = AssetRef<RunnableDefinition, 179>;
using AssetRefRuntimeBoosterConfig = AssetRef<RuntimeBoosterConfig, 181>;
using AssetRefScoreObjectiveTrackerConfig = AssetRef<ScoreObjectiveTrackerConfig, 191>;
using AssetRefSkipTurnButtonConfig = AssetRef<SkipTurnButtonConfig, 193>;
using AssetRefSoloScoreObjectiveTrackerConfig = AssetRef<SoloScoreObjectiveTrackerConfig, 197>;
using AssetRefSpecialBubbleConfig = AssetRef<SpecialBubbleConfig, 199>;
using AssetRefSpikedConfig = AssetRef<SpikedConfig, 211>;
using AssetRefTurnBannerConfig = AssetRef<TurnBannerConfig, 223>;
using AssetRefWallConfig = AssetRef<WallConfig, 227>;

// Of the framework's assets. No hash of the game holds one, so they need no number of their own.
using AssetRefEntityTemplate = AssetRef<lockstep::EntityTemplate, 0>;
using AssetRefSimulationConfig = AssetRef<lockstep::SimSettings, 0>;
using AssetRefSimMap = AssetRef<lockstep::SimMap, 0>;

}  // namespace simulation
