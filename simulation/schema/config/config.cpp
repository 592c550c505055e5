/*
 * Answers lookups on the configs, draws values from a bot's ranges and registers the classes that
 * data files may name. Lookups go through the frame, either to the asset itself or to the cache
 * kept with it. A config class missing from the list at the end can't be named in a file, even
 * though its struct compiles.
 */
#include "lockstep/data/entity_template.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/config/game_config_data.h"
#include "simulation/schema/frame.h"

namespace simulation {

// Walks the map in order, so the first of two entries for the same tracker wins. A tracker without
// an entry throws, and callers don't get an empty reference.
AssetRefRunnableDefinition TurnBannerConfig::GetTurnBannerRunnable(
    ObjectiveTrackerType objectiveTracker) const {
  for (const auto& entry : Map)
    if (entry.ObjectiveTracker == objectiveTracker) return entry.Runnable;
  throw base::Error("No turn banner runnable found for objective tracker type " +
                    base::NameOf(objectiveTracker));
}

// Hands out a reference into the loaded asset and not a copy, so it must not outlive that asset.
const std::vector<BubbleConfig>& GameConfigData::BubbleConfigSet(const Frame& f) const {
  const auto* set = f.FindAsset(BubbleConfigs);
  if (!set)
    throw base::Error(base::ErrorKind::KeyNotFound, "the match has no catalogue of bubbles");
  return set->BubbleConfigs;
}

const BubbleConfig* GameConfigData::FindConfig(const Frame& f,
                                               const simulation::Bubble& bubble) const {
  return FindConfig(f, bubble.Type);
}

// Asks the frame's cache and doesn't walk the catalogue. The overload for a bubble ends here too,
// so the two agree for the same type.
const BubbleConfig* GameConfigData::FindConfig(const Frame& f, BubbleType type) const {
  return f.GameDataCache().ConfigOf(type);
}

FixedPoint AiBotFPRange::GetAtT(FixedPoint t) const {
  // With ends 0.5 and 2 and a curve value of 0.5 this gives 0.5 + 1.5 * 0.5 = 1.25. A curve value
  // outside 0 to 1 leaves the range, as nothing is clamped.
  return Min + (Max - Min) * Curve.Evaluate(t);
}

FixedPoint AiBotFPRange::GetRandom(FrameRandom& rng) const { return GetAtT(rng.NextFixed(0, 1)); }

FixedPoint AiBotDurationRange::GetTurnAffectedRandom(FrameRandom& rng, FixedPoint turnTime) const {
  // Zero means no shrinking, and leaving here also keeps the division below from dividing by zero.
  if (DownscaleDuration == 0) return GetRandom(rng);
  const FixedPoint draw = rng.NextFixed(0, 1);
  // Held at 1 so that the span stops shrinking once the duration has passed.
  const FixedPoint elapsed = std::min(turnTime / DownscaleDuration, FixedPoint(1));
  // For a range of 1 to 3, a DownscaleAmount of 0.25 and half the duration gone, the factor is
  // 0.875, and a draw of 0.5 gives 1 + 2 * 0.5 * 0.875 = 1.875.
  return Min + (Max - Min) * draw * (FixedPoint(1) - DownscaleAmount * elapsed);
}

// The classes that data files may name.
ASSET_CLASS(PatternConfig)
ASSET_CLASS(GameConfig)
ASSET_CLASS(WallConfig)
ASSET_CLASS(SkipTurnButtonConfig)
ASSET_CLASS(TurnBannerConfig)
ASSET_CLASS(BotBoosterOptionsConfig)
ASSET_CLASS(ScoreObjectiveTrackerConfig)
ASSET_CLASS(LaserObjectiveTrackerConfig)
ASSET_CLASS(BattleObjectiveTrackerConfig)
ASSET_CLASS(MultiplierObjectiveTrackerConfig)
ASSET_CLASS(SoloScoreObjectiveTrackerConfig)
ASSET_CLASS(BasicGameConfig)
ASSET_CLASS(BallisticPathLut)
ASSET_CLASS(BubbleConfigSet)
ASSET_CLASS(SpecialBubbleConfig)
ASSET_CLASS(StoneConfig)
ASSET_CLASS(AnchorConfig)
ASSET_CLASS(BombConfig)
ASSET_CLASS(ClusterBombConfig)
ASSET_CLASS(DadorovArarezezBombConfig)
ASSET_CLASS(PainterBombConfig)
ASSET_CLASS(PainterClusterBombConfig)
ASSET_CLASS(RocketLauncherConfig)
ASSET_CLASS(RocketProjectileBubbleConfig)
ASSET_CLASS(JokerConfig)
ASSET_CLASS(SpikedConfig)
ASSET_CLASS(EmitterConfig)
ASSET_CLASS(CollectableCyclerConfig)
ASSET_CLASS(BoosterFillBubbleConfig)
ASSET_CLASS(ExtraTimeConfig)
ASSET_CLASS(ExtraHealthConfig)
ASSET_CLASS(BasicDamageConfig)
ASSET_CLASS(MultiplierBubbleConfig)
ASSET_CLASS(DetonatorConfig)
ASSET_CLASS(BubblesChangerBubbleConfig)
ASSET_CLASS(VadozedUzerororuBubbleConfig)
ASSET_CLASS(GizmoBubbleConfig)
ASSET_CLASS(SmashBubbleConfig)
ASSET_CLASS(GunnerBubbleConfig)
ASSET_CLASS(GunnerJokerConfig)
ASSET_CLASS(DadorovArarezezBubbleConfig)
ASSET_CLASS(EngineerBubbleConfig)
ASSET_CLASS(BoosterBehaviourStaticConfig)
ASSET_CLASS(BoosterPowerConfig)
ASSET_CLASS(RuntimeBoosterConfig)
ASSET_CLASS(VadozedUzerororuUltimateConfig)
ASSET_CLASS(VizodOUltimateConfig)
ASSET_CLASS(GizmoUltimateConfig)
ASSET_CLASS(SmashUltimateConfig)
ASSET_CLASS(GunnerUltimateConfig)
ASSET_CLASS(DadorovArarezezUltimateConfig)
ASSET_CLASS(EngineerUltimateConfig)
ASSET_CLASS(DuvadovizAIConfig)
ASSET_CLASS(VizodOAIConfig)
ASSET_CLASS(GizmoAIConfig)
ASSET_CLASS(SmashAIConfig)
ASSET_CLASS(DadorovArarezezAIConfig)
ASSET_CLASS(LaserKnickKnackConfig)
ASSET_CLASS(ScissorsKnickKnackConfig)
ASSET_CLASS(AiBotConfig)

}  // namespace simulation
