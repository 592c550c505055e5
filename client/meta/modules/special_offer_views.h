// The badge of a special offer, and how its popup lays out the rewards.
#pragma once

#include "client/meta/rewards/base_rewards_view.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/display/countdown.h"
#include "client/presentation/indicators/base_indicator.h"

namespace client {

// Only the first reward.
class SpecialOfferIndicatorRewardsView : public BaseRewardsView {
 public:
  // The base class builds a view for each reward first, and the surplus is destroyed afterwards.
  void Bind(const RewardList& rewards) override;

 private:
  friend FIELDS_OF(SpecialOfferIndicatorRewardsView, BaseRewardsView)
};

// The badge itself: it passes clicks on and shows the countdown, but decides nothing about whether
// the offer is active. Its owner makes it, fills it through Set and destroys it.
class SpecialOfferIndicatorView : public BaseIndicator {
 public:
  // Raised by the button. SpecialOfferController listens to it to open the popup.
  Event<> OnClicked;

  // Ends at that time, in milliseconds since 1970.
  void Set(const RewardList& rewards, int64_t offerEndTimeStamp);
  void OnCreated() override;

 private:
  Asset<RewardCardView> cardViewPrefab;
  Ref<SceneObject> coinsElement;
  Ref<CountdownController> countdownController;
  Ref<DefaultButton> button;
  Ref<SpecialOfferIndicatorRewardsView> rewardsView;

  friend FIELDS_OF(SpecialOfferIndicatorView, BaseIndicator, cardViewPrefab, coinsElement,
                   countdownController, button, rewardsView, OnClicked)
};

class SpecialOfferPopupRewardsView : public BaseRewardsView {
 public:
  bool ScaleRewardToFitParent() const override { return false; }
  void Bind(const RewardList& rewards) override;

 protected:
  // Called one frame after Bind and just before the container is rebuilt, so what is added here is
  // included in that rebuild.
  virtual void layOut() {}

 private:
  friend FIELDS_OF(SpecialOfferPopupRewardsView, BaseRewardsView)
};

// With something between each two.
class SpecialOfferPopupSeparatorRewardView : public SpecialOfferPopupRewardsView {
 public:
  // Clears the old separators before binding. The new ones come only with layOut, a frame later.
  void Bind(const RewardList& rewards) override;

 protected:
  void layOut() override;

 private:
  Asset<SceneObject> separator;
  // Copies made by layOut, remembered so that the next Bind can destroy them. They are left out of
  // the field list below, unlike the separator they are made from.
  std::vector<Ref<SceneObject>> separators;

  friend FIELDS_OF(SpecialOfferPopupSeparatorRewardView, SpecialOfferPopupRewardsView, separator)
};

}  // namespace client
