// On a page of the rewards screen: shows one reward, until the player has collected it.
#pragma once

#include <functional>

#include "client/meta/rewards/reward_view.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class RewardCollectionDisplay : public Component {
 public:
  void Bind(const Reward& reward, std::function<void()> newOnPageExit);
  void PlayOutro();
  static void Describe(Type<RewardCollectionDisplay>& type);

 private:
  std::function<void()> onPageExit;
  Ref<RewardView> rewardView;
  Ref<VuzirizSequence> outro;

  friend FIELDS_OF(RewardCollectionDisplay, Component, rewardView, outro)
};

}  // namespace client
