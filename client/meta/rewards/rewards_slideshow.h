// One page for each reward, the coins as one of them.
#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/presentation/vuziriz/vuziriz_composer.h"
#include "client/presentation/vuziriz/vuziriz_slide_show.h"

namespace client {

class RewardsSlideshow : public VuzirizSlideShow {
 public:
  void Init(const RewardList& newRewards, std::function<void()> onComplete);
  void OnExitAnimationComplete();
  // pageIndex counts from 0 in the merged list, not in the list given to Init; beyond its end the
  // page stays unbound.
  void Bind(VuzirizSequence& newPage, int pageIndex) override;
  static void Describe(Type<RewardsSlideshow>& type);

 private:
  // May be unset; Init then goes on without composing.
  Ref<VuzirizComposer> Composer;
  // Its length after merging decides which page is the last.
  RewardList rewards;
  std::function<void()> onCompleteAnimation;

  friend FIELDS_OF(RewardsSlideshow, VuzirizSlideShow, Composer)
};

}  // namespace client
