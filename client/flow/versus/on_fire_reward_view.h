#pragma once

#include <optional>
#include <vector>

#include "client/match/game_over_screen_data.h"
#include "client/meta/leagues/on_fire_controller.h"
#include "engine/text/label.h"

namespace client {

// The streak of victories after one more, and the time that it has won. Hidden after others.
class OnFireRewardView : public Component {
 public:
  void Init(GameOverResolutionType resolution,
            const std::vector<protocol::RewardContainer>& rewards,
            const std::optional<OnFire>& newOnFireData);
  // Only now does the streak move on: the player looks.
  void FinishedGameOverAnimation();

 private:
  Ref<OnFireController> fireController;
  Ref<Label> timeRewardText;
  Ref<SceneObject> timeRewardImage;
  std::optional<OnFire> onFireData;
  bool isAddingTime = true;
  int64_t onFireTimeAdded = 0;  // milliseconds

  friend FIELDS_OF(OnFireRewardView, Component, fireController, timeRewardText, timeRewardImage)
};

}  // namespace client
