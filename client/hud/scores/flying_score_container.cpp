/*
 * Bundles a score view with the behaviours on its object and passes each event on to them. Of
 * collects them once; Init and UpdateScore then serve the view before its behaviours, and Clear
 * destroys the view and empties the bundle.
 */
#include "client/hud/scores/flying_score_container.h"

namespace client {

FlyingScoreContainer FlyingScoreContainer::Of(client::FlyingScore& view,
                                              lockstep::PlayerHandle owner) {
  FlyingScoreContainer container{view, {}, owner};
  // The list takes the order of the components on the object, which decides who hears of an event
  // first.
  for (Component* component : view.Object().Components())
    if (auto* behaviour = dynamic_cast<FlyingScoreBehaviour*>(component))
      container.FlyingScoreBehaviours.emplace_back(behaviour);
  return container;
}

void FlyingScoreContainer::Init(int id, int score, Vector3 position, Color color,
                                Asset<Sprite> icon, bool showParticleEffect, float scale) const {
  FlyingScore->Init(id, ScoreOwner, score, color, std::move(icon), showParticleEffect);
  for (const auto& behaviour : FlyingScoreBehaviours)
    behaviour->Init(ScoreOwner, score, scale, position);
}

void FlyingScoreContainer::UpdateScore(int score, Vector3 position) const {
  FlyingScore->UpdateScore(score);
  for (const auto& behaviour : FlyingScoreBehaviours)
    behaviour->UpdateScoreBehaviour(score, position);
}

void FlyingScoreContainer::Merge(float duration, Vector3 target,
                                 const std::function<void()>& completion) const {
  // References that have become empty are skipped. All behaviours get the same completion, so it
  // may be called more than once and must bear that.
  for (const auto& behaviour : FlyingScoreBehaviours)
    if (behaviour) behaviour->Merge(duration, target, completion);
}

void FlyingScoreContainer::ResolveLastItemMerge() const {
  for (const auto& behaviour : FlyingScoreBehaviours) behaviour->PlayPostMergeBehaviour();
}

void FlyingScoreContainer::Hide() const {
  if (FlyingScore) FlyingScore->Object().SetActive(false);
}

void FlyingScoreContainer::Clear() {
  // The view may already be gone. Resetting the whole bundle afterwards makes a second Clear
  // harmless.
  if (FlyingScore) FlyingScore->Object().Destroy();
  *this = {};
}

}  // namespace client
