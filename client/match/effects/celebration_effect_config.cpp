/*
 * Chooses a celebration from a move's statistics: it counts the special bubbles, takes the last
 * row reached by score or by that count, and draws one of the row's prefabs at random.
 */
#include "client/match/effects/celebration_effect_config.h"

#include <algorithm>

#include "client/match/match_frames.h"
#include "engine/math/random.h"

namespace client {

std::pair<Asset<SceneObject>, Vector3> CelebrationEffectConfig::GetRandomCelebrationEffect(
    const simulation::MoveStatisticsState& stats) const {
  // BoosterFill doesn't count when the move used a booster. Without a predicted frame this stays
  // 0.
  int32_t specials = 0;
  if (const simulation::Frame* f = PredictedFrame())
    for (const BubbleType type : f->ListOf(stats.bubbleTypesPtr))
      if (std::find(specialBubbleTypes.begin(), specialBubbleTypes.end(), type) !=
          specialBubbleTypes.end())
        specials += type != BubbleType::BoosterFill || !stats.boosterUsed;

  // Later rows win, and either limit is enough: with rows (100, 3) and (500, 5), a move of 120
  // points and 5 specials gets the second.
  const CelebrationEffect* best = nullptr;
  for (const CelebrationEffect& row : celebrationsMap)
    if (row.Score <= stats.score || row.SpecialAmount <= specials) best = &row;
  if (!best) return {};
  return {GetVariant(static_cast<size_t>(best - celebrationsMap.data())), best->EffectsOffset};
}

Asset<SceneObject> CelebrationEffectConfig::GetVariant(size_t index) const {
  const auto& prefabs = celebrationsMap.at(index).Prefabs;
  if (prefabs.empty()) return {};
  return prefabs[static_cast<size_t>(Random::Int(0, static_cast<int>(prefabs.size()) - 1))];
}

}  // namespace client
