/*
 * Keeps the chest's charges up to date between requests and collects its rewards. Recharge counts
 * locally; an answer from CollectReward then overwrites those numbers. The reward itself waits in
 * response until ShowCollectedReward is called.
 */
#include "client/meta/store/chest_inventory_reward_handler.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/time_utils.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_collect_chest_rewards_provider.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

// Counts on from the time that was due, not from now, so late calls lose nothing. With an interval
// of 1000, a charge due at 5000 and a call at 7500, the next time is 6000 and the result -1500;
// another call adds the next charge. At the maximum the time stands still.
int64_t ChestInventoryRewardHandler::Recharge() {
  if (TimeUtils::MillisecondsUntil(NextChargeTime) <= 0 && !AtMaxCharges()) {
    Charges = std::min(Charges + 1, MaxCharges);
    // The bounds keep a negative interval from moving the time back and a huge one from
    // overflowing the sum.
    NextChargeTime += std::clamp<int64_t>(ChargeInterval, 0, int64_t{1} << 60);
  }
  return TimeUtils::MillisecondsUntil(NextChargeTime);
}

void ChestInventoryRewardHandler::CollectReward(Action onCompleteRequest, Action onShowingReward,
                                                Action onFailure) {
  onRewardShown = std::move(onShowingReward);
  // Throws std::bad_cast if the data service does not provide chest rewards.
  dynamic_cast<ICollectChestRewardsProvider&>(ServiceLocator::DynamicGameData())
      .CollectRewards(
          [self = Ref(this), onCompleteRequest = std::move(onCompleteRequest)](
              const CollectChestRewardsResponse& answer) {
            // Without the handler, onCompleteRequest is not called either.
            if (!self) return;
            self->response = answer;
            self->NextChargeTime = answer.NextCharge;
            self->Charges = answer.Charges;
            self->MaxCharges = answer.MaxCharges;
            self->ChargeInterval = answer.ChargeInterval;
            AnalyticsManager::LogEvent(CollectChestAnalyticsEvent(
                answer.Claimable ? RewardUtils::GetRewardsTotalValue(answer.Claimable->Rewards)
                                 : 0));
            // Comes last, so it can already call ShowCollectedReward. It must not be empty.
            onCompleteRequest();
          },
          std::move(onFailure));
}

void ChestInventoryRewardHandler::ShowCollectedReward() {
  // Taken out of the response, so a second call does not show the same reward again.
  if (const auto claimable = std::exchange(response.Claimable, std::nullopt))
    RewardUtils::DoShowClaimedRewards(claimable->Rewards, claimable->Origin, {});
  // Runs even if there was nothing to show, and does not wait for the reward display to end. It is
  // cleared first, so it runs once.
  if (const Action call = std::exchange(onRewardShown, nullptr)) call();
}

}  // namespace client
