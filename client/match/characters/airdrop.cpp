/*
 * Turns the start and the end of a super power into triggers on the character's animator.
 * OnCreated finds the animator and the pod's seat and subscribes to both events, which meet in
 * trigger.
 */
#include "client/match/characters/airdrop.h"

#include "client/hud/pods/player_booster_ui.h"
#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client::Boosters {

REGISTER_TYPE(Airdrop)

void Airdrop::OnCreated() {
  animator = Object().FindInChildren<Animator>(Include::All);
  // Outside a pod the seat stays empty, and trigger then lets every event pass.
  if (const auto* pod = Object().FindInParents<PlayerBoosterUI>()) playerRef = pod->PlayerIndex;
  SubscribeToMatch<simulation::EventDadorovArarezezStartSuperPower>(
      *this, [this](const auto& e) { trigger(e, animationTriggerMiniGameStart); });
  SubscribeToMatch<simulation::EventDadorovArarezezEndSuperPower>(
      *this, [this](const auto& e) { trigger(e, animationTriggerMiniGameOver); });
}

void Airdrop::trigger(const lockstep::FrameEvent& e, const std::string& name) {
  if (playerRef && animator && PredictedFrame(*e.Game).Global().Player.Seat() == *playerRef)
    animator->SetTrigger(name);
}

}  // namespace client::Boosters
