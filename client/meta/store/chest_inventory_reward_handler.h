// What the free chest has: its charges, when the next one comes, and what it last gave.
#pragma once

#include <functional>

#include "client/names.h"
#include "engine/scene/tracked.h"
#include "protocol/account_calls.h"

namespace client {

class ChestInventoryRewardHandler : public Tracked {
 public:
  using Action = std::function<void()>;

  ChestInventoryRewardHandler(int32_t charges, int32_t maxCharges, int64_t nextChargeTime,
                              int64_t chargeInterval)
      : ChargeInterval(chargeInterval),
        NextChargeTime(nextChargeTime),
        Charges(charges),
        MaxCharges(maxCharges) {}

  int64_t ChargeInterval = 0;  // milliseconds
  int64_t NextChargeTime = 0;  // since 1970
  int32_t Charges = 0;
  int32_t MaxCharges = 0;
  bool AtMaxCharges() const { return Charges >= MaxCharges; }

  // Adds the charge that is due, one at most. The milliseconds until the next one.
  int64_t Recharge();

  void CollectReward(Action onCompleteRequest, Action onShowingReward, Action onFailure);
  // What was collected; then the call that was given for it.
  void ShowCollectedReward();

 private:
  CollectChestRewardsResponse response;
  Action onRewardShown;
};

}  // namespace client
