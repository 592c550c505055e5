// A set of rewards, one view for each.
#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/meta/rewards/reward_views.h"

namespace client {

class BaseRewardsView : public Component {
 public:
  virtual bool ScaleRewardToFitParent() const { return true; }
  // In place of those that it showed before.
  virtual void Bind(const RewardList& rewards);

 protected:
  UiObject& container() const { return RewardViewsContainer ? *RewardViewsContainer : Rect(); }

  Asset<RewardCardView> RewardViewPrefab;
  Ref<UiObject> RewardViewsContainer;  // none: its own rectangle
  std::vector<Ref<RewardViewBase>> RewardViews;

 private:
  friend FIELDS_OF(BaseRewardsView, Component, RewardViewPrefab, RewardViewsContainer)
};

}  // namespace client
