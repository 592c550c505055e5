// A flying score with its behaviours, which hear of everything in their order.
#pragma once

#include <functional>
#include <vector>

#include "client/hud/scores/flying_score.h"
#include "client/hud/scores/flying_score_behaviour.h"

namespace client {

// Copies refer to the same view and behaviours, so a copy can pass on events as well as the
// original. That is also why most methods are const: they change the view, not the bundle.
// Dropping a bundle doesn't call Clear.
struct FlyingScoreContainer {
  Ref<client::FlyingScore> FlyingScore;
  std::vector<Ref<FlyingScoreBehaviour>> FlyingScoreBehaviours;
  lockstep::PlayerHandle ScoreOwner;

  static FlyingScoreContainer Of(client::FlyingScore& view, lockstep::PlayerHandle owner);

  void Init(int id, int score, Vector3 position, Color color, Asset<Sprite> icon,
            bool showParticleEffect, float scale) const;
  void UpdateScore(int score, Vector3 position) const;
  void Merge(float duration, Vector3 target, const std::function<void()>& completion) const;
  void ResolveLastItemMerge() const;
  void Hide() const;
  void Clear();
};

}  // namespace client
