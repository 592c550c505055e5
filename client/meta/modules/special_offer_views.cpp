/*
 * Fills the badge and the popup of an offer with its rewards. The badge lets the base class build
 * all the reward views and then cuts them down to one. The popup views wait a frame after binding
 * before they add their own layout and rebuild the container.
 */
#include "client/meta/modules/special_offer_views.h"

#include <algorithm>

#include "client/core/util/generic_extensions.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(SpecialOfferIndicatorRewardsView)
REGISTER_TYPE(SpecialOfferIndicatorView)
REGISTER_TYPE(SpecialOfferPopupRewardsView)
REGISTER_TYPE(SpecialOfferPopupSeparatorRewardView)

void SpecialOfferIndicatorRewardsView::Bind(const RewardList& rewards) {
  BaseRewardsView::Bind(rewards);
  // Goes from the back and stops before index 0: three views lose 2 and then 1. An empty list
  // fails the first test, so nothing is touched.
  for (size_t i = RewardViews.size(); i-- > 1;) {
    RewardViews[i]->Object().Destroy();
    RewardViews.pop_back();
  }
}

void SpecialOfferIndicatorView::OnCreated() {
  BaseIndicator::OnCreated();
  button->ClickAction.Add(this, [this] { OnClicked.Raise(); });
}

void SpecialOfferIndicatorView::Set(const RewardList& rewards, int64_t offerEndTimeStamp) {
  // Looks at all the rewards, so coins show here even when they aren't the first reward.
  coinsElement->SetActive(std::ranges::any_of(
      rewards, [](const auto& reward) { return reward->Type == RewardType::Coins; }));
  countdownController->Set(offerEndTimeStamp, {});
  rewardsView->Bind(rewards);
}

void SpecialOfferPopupRewardsView::Bind(const RewardList& rewards) {
  BaseRewardsView::Bind(rewards);
  GenericExtensions::NextFrame(*this, [this] {
    layOut();
    RebuildNow(container());
  });
}

void SpecialOfferPopupSeparatorRewardView::Bind(const RewardList& rewards) {
  // Separators of the last binding go first, or they would stay among the new rewards.
  for (const Ref<SceneObject>& old : std::exchange(separators, {}))
    if (old) old->Destroy();
  SpecialOfferPopupRewardsView::Bind(rewards);
}

void SpecialOfferPopupSeparatorRewardView::layOut() {
  // Starting at 1 puts separators only between views: three rewards get two, and one or none gets
  // none.
  for (size_t i = 1; i < RewardViews.size(); ++i) {
    SceneObject& between = Instantiate(separator, &container());
    between.SetActive(true);
    // The index is read anew for each view, since separators placed earlier have moved the later
    // views along.
    between.SetIndex(RewardViews[i]->Object().Index());
    separators.push_back(between);
  }
}

}  // namespace client
