// Which effect celebrates a good move.
#pragma once

#include <utility>
#include <vector>

#include "client/names.h"
#include "engine/data/values.h"

namespace simulation {
struct MoveStatisticsState;
}

namespace client {

// A move with so many points, or so many special bubbles, is worth this.
struct CelebrationEffect {
  int32_t Score = 0;
  int32_t SpecialAmount = 0;
  Vector3 EffectsOffset;                    // from the middle of the board
  std::vector<Asset<SceneObject>> Prefabs;  // any one of them
};
FIELDS(CelebrationEffect, Score, SpecialAmount, EffectsOffset, Prefabs)

class CelebrationEffectConfig {
 public:
  // The last row that the move is worth, and its offset; none when it is worth nothing.
  std::pair<Asset<SceneObject>, Vector3> GetRandomCelebrationEffect(
      const simulation::MoveStatisticsState& stats) const;
  Asset<SceneObject> GetVariant(size_t index) const;

 private:
  std::vector<BubbleType> specialBubbleTypes;
  std::vector<CelebrationEffect> celebrationsMap;  // better ones later

  friend FIELDS(CelebrationEffectConfig, specialBubbleTypes, celebrationsMap)
};

}  // namespace client
