// Rewards side by side; without any, all that belongs to them hides.
#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/meta/rewards/reward_view_base.h"

namespace client {

class RewardsViewContainerLayout : public Component {
 public:
  // Hidden ones wait for their ShowPopAnimation.
  void Init(const RewardList& rewards, bool hideRewards);
  const std::vector<Ref<RewardViewBase>>& GetCurrentRewardViews() const { return rewardViews; }

 private:
  Ref<UiObject> layoutRoot;
  float rewardAngle = 0;
  float rewardScale = 1;
  Ref<SceneObject> rootAppearance;
  std::vector<Ref<SceneObject>> externalAppearances;
  bool showAsLocked = false;
  std::vector<Ref<RewardViewBase>> rewardViews;

  friend FIELDS_OF(RewardsViewContainerLayout, Component, layoutRoot, rewardAngle, rewardScale,
                   rootAppearance, externalAppearances, showAsLocked)
};

}  // namespace client
