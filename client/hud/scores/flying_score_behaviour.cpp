/*
 * Gives flying score behaviours their defaults: they keep score and owner, take their starting
 * place, and ignore merging unless a derived class overrides it.
 */
#include "client/hud/scores/flying_score_behaviour.h"

#include "engine/scene/type.h"
#include "engine/tween/tween.h"

namespace client {

REGISTER_TYPE(FlyingScoreBehaviour)

void FlyingScoreBehaviour::UpdateScoreBehaviour(int score, Vector3) { Score += score; }

void FlyingScoreBehaviour::Init(lockstep::PlayerHandle scoreOwner, int score, float,
                                Vector3 position) {
  Score = score;
  ScoreOwner = scoreOwner;
  Object().SetWorldPosition(OnOwnPlane(position));
}

void FlyingScoreBehaviour::Merge(float, Vector3, std::function<void()>) {}

Vector3 FlyingScoreBehaviour::OnOwnPlane(Vector3 position) const {
  return {position.XY(), Object().WorldPosition().Z};
}

void FlyingScoreBehaviour::OnDestroyed() {
  // Tweens are registered under different targets, so component, object and pivot each need their
  // own call.
  KillTweens(this);
  KillTweens(&Object());
  KillTweens(Pivot);
}

}  // namespace client
