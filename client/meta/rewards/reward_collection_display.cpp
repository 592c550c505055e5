#include "client/meta/rewards/reward_collection_display.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(RewardCollectionDisplay)

void RewardCollectionDisplay::Describe(Type<RewardCollectionDisplay>& type) {
  type.Operation("PlayOutro", &RewardCollectionDisplay::PlayOutro);
}

void RewardCollectionDisplay::Bind(const Reward& reward, std::function<void()> newOnPageExit) {
  onPageExit = std::move(newOnPageExit);
  rewardView->Init(reward);
}

void RewardCollectionDisplay::PlayOutro() {
  // The page may be gone when the last call is made.
  outro->Play().OnComplete([call = onPageExit] {
    if (call) call();
  });
}

}  // namespace client
