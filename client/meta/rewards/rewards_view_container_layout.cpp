/*
 * Replaces the shown reward views by new ones, which are scaled, turned, locked and hidden as
 * asked before the layout is rebuilt.
 */
#include "client/meta/rewards/rewards_view_container_layout.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(RewardsViewContainerLayout)

void RewardsViewContainerLayout::Init(const RewardList& rewards, bool hideRewards) {
  GenericExtensions::DestroyAllChildren(*layoutRoot);
  // GetCurrentRewardViews gives this list out, so it must not keep the destroyed views.
  rewardViews.clear();
  rootAppearance->SetActive(!rewards.empty());
  if (rewards.empty()) {
    for (const Ref<SceneObject>& appearance : externalAppearances) appearance->SetActive(false);
    return;
  }
  for (const auto& reward : RewardUtils::MergeCoinRewards(rewards)) {
    RewardViewBase& view = RewardUtils::CreateRewardView(*reward, layoutRoot, false, false);
    view.Object().SetScale(One * rewardScale);
    view.SetRotation(rewardAngle);
    // Comes after SetRotation, as it sets the lock upright in world space.
    if (showAsLocked) view.ShowAsLocked(true);
    if (hideRewards) view.Hide();
    rewardViews.push_back(view);
  }
  RebuildNow(*layoutRoot);
}

}  // namespace client
