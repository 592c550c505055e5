/*
 * Shows the rewards page by page: Init stores the merged list and asks for the first page. Bind
 * gives a page its reward and what follows its exit, which is the next page or, after the last,
 * the completion callback.
 */
#include "client/meta/rewards/rewards_slideshow.h"

#include "client/meta/rewards/reward_collection_display.h"
#include "engine/draw/image.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(RewardsSlideshow)

void RewardsSlideshow::Describe(Type<RewardsSlideshow>& type) {
  type.Operation("OnExitAnimationComplete", &RewardsSlideshow::OnExitAnimationComplete);
}

void RewardsSlideshow::Init(const RewardList& newRewards, std::function<void()> onComplete) {
  // Merged before Next, because Bind uses the page index as a place in this list.
  rewards = RewardUtils::MergeCoinRewards(newRewards);
  onCompleteAnimation = std::move(onComplete);
  if (Composer) Composer->Compose(true);
  Next();
}

void RewardsSlideshow::OnExitAnimationComplete() {
  if (onCompleteAnimation) onCompleteAnimation();
}

void RewardsSlideshow::Bind(VuzirizSequence& newPage, int pageIndex) {
  auto* display = newPage.Object().FindInChildren<RewardCollectionDisplay>();
  const auto place = static_cast<size_t>(pageIndex);
  // A negative index turns into a huge size_t and is rejected by the same check.
  if (!display || place >= rewards.size()) return;
  display->Bind(*rewards[place], [self = Ref(this), isLast = place + 1 == rewards.size()] {
    if (self) isLast ? self->OnExitAnimationComplete() : self->Next();
  });
  ReadPicturesAhead(newPage.Object());  // of what is in the present, before that is seen to open
}

}  // namespace client
