// One player's half of a scoreboard.
#pragma once

#include "client/hud/player_bound_ui.h"
#include "engine/data/asset.h"
#include "engine/draw/sprite.h"
#include "engine/math/vector.h"

namespace simulation {
struct RuntimePlayer;
}

namespace client {

class ScoreboardPlayerUI : public PlayerBoundUI {
 public:
  // Where scores fly to, in front of the UI camera.
  virtual Vector3 EffectAnchor() const = 0;
  // A score has arrived there.
  virtual void OnScoreReachedFinalTarget(simulation::PlayerHandle /*player*/) {}

 protected:
  // Unknown avatars look like the default one.
  static Asset<Sprite> AvatarOf(const simulation::RuntimePlayer& player);

 private:
  friend FIELDS_OF(ScoreboardPlayerUI, PlayerBoundUI)
};

}  // namespace client
