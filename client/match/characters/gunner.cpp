/*
 * Supplies the muzzle's position, the confirmation's particles and a fixed place for the popup.
 */
#include "client/match/characters/gunner.h"

#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client::Boosters {

REGISTER_TYPE(Gunner)

void Gunner::OnStarted() { SubscribeToMatch(*this, &Gunner::handleGameStateChanged); }

void Gunner::handleGameStateChanged(const simulation::EventGameStateChanged& e) {
  // Stored once as the match starts, so the popup's place doesn't follow the anchor when it moves
  // later.
  if (e.State == simulation::GameState::Started && twoStepConfirmationAnchor)
    twoStepConfirmationPosition = twoStepConfirmationAnchor->WorldPosition();
}

Vector3 Gunner::GetAimPosition() const {
  // Without a muzzle of its own, the character's position serves.
  return aimPosition ? aimPosition->WorldPosition() : Object().WorldPosition();
}

void Gunner::OnConfirmedPopup(const simulation::Frame&) {
  for (const Ref<ParticleSystem>& effect : confirmEffects)
    if (effect) effect->Play();
}

}  // namespace client::Boosters
