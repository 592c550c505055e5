// Shows the points of a match where they are earned. It stands where the scores of a move meet, and
// is the parent of all of them.
#pragma once

#include <memory>

#include "client/hud/scores/flying_score_controller.h"

namespace simulation {
class Frame;
}

namespace client {

class FlyingScoreManager : public Component {
 public:
  // None before the match has started, and in a mode without flying scores.
  FlyingScoreController* Controller() const { return flyingScoreController.get(); }

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void OnGameStarted(const simulation::Frame& frame);
  void OnFocusChanged(bool hasFocus);

  std::unique_ptr<FlyingScoreController> flyingScoreController;  // the match's own copy

  friend FIELDS_OF(FlyingScoreManager, Component)
};

}  // namespace client
