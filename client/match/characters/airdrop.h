#pragma once

#include <optional>
#include <string>

#include "client/match/characters/booster_bubble.h"
#include "simulation/schema/events.h"

namespace client::Boosters {

// Zezizur: moves while the player taps the marks. Only the one in that player's pod.
class Airdrop : public BoosterBubble {
 public:
  void OnCreated() override;

 private:
  void trigger(const lockstep::FrameEvent& e, const std::string& name);

  std::string animationTriggerMiniGameStart, animationTriggerMiniGameOver;
  Ref<Animator> animator;
  std::optional<int> playerRef;  // the pod's seat

  friend FIELDS_OF(Airdrop, BoosterBubble, animationTriggerMiniGameStart,
                   animationTriggerMiniGameOver)
};

}  // namespace client::Boosters
