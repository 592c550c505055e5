// The gallery's page of a match: two bots play it, and the board is shown as in the game, without the
// display around it.
#pragma once

#include <string>

#include "engine/scene/scene_object.h"
#include "engine/time/task.h"

namespace game {

class MatchPage : public engine::Component {
 public:
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  engine::Task<> play();

  engine::Ref<engine::SceneObject> world;  // pages stand beside it
  std::string mode = "score";
  int32_t seed = 1;
  std::string boosters;  // of both players, empty for the Captain

  friend FIELDS_OF(MatchPage, Component, world, mode, seed, boosters)
};

}  // namespace game
