/*
 * Swaps one set of reward views for another; the list is emptied before the old objects are
 * destroyed, and views already gone are skipped.
 */
#include "client/meta/rewards/base_rewards_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BaseRewardsView)

void BaseRewardsView::Bind(const RewardList& rewards) {
  for (const Ref<RewardViewBase>& view : std::exchange(RewardViews, {}))
    if (view) view->Object().Destroy();
  for (const auto& reward : rewards)
    RewardViews.push_back(
        RewardUtils::CreateRewardView(*reward, &container(), false, ScaleRewardToFitParent()));
}

}  // namespace client
