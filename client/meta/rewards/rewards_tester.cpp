/*
 * Makes up rewards with FakeClaimables and shows them through RewardUtils::DoShowClaimedRewards,
 * as the road views do with real ones. Both tests are registered as operations, and Test hands
 * over to TestUnlockables when the flag is set.
 */
#include "client/meta/rewards/rewards_tester.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/fake_claimables.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client {

REGISTER_TYPE(RewardsTester)

void RewardsTester::Describe(Type<RewardsTester>& type) {
  type.Operation("Test", &RewardsTester::Test);
  type.Operation("TestUnlockables", &RewardsTester::TestUnlockables);
}

void RewardsTester::Test() {
  if (testUnlockables) return TestUnlockables();
  // The list of types also sets the count: four entries ask for four rewards.
  RewardUtils::DoShowClaimedRewards(
      FakeClaimables::GetRandomRewards(static_cast<int>(rewards.size()), rewards), "Test", {});
}

void RewardsTester::TestUnlockables() {
  const auto& elements = ServiceLocator::BubbleSetService().BubbleSet().UnlockGameElementsDataMap;
  RewardList unlocks;
  // One unlock for each entry of the map, by indices from 0.
  for (int i = 0; i < static_cast<int>(elements.size()); ++i)
    unlocks.push_back(FakeClaimables::CreateUnlockGameElementReward(i));
  RewardUtils::DoShowClaimedRewards(unlocks, "Test", {});
}

}  // namespace client
