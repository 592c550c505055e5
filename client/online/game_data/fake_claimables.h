// Made-up grants, for play without a backend and for looking at what shows them.
#pragma once

#include <vector>

#include "client/names.h"
#include "protocol/reward.h"

namespace client {

struct FakeClaimables {
  using RewardList = std::vector<std::shared_ptr<Reward>>;

  static inline const std::vector<RewardType> ExcludedRewardTypes = {
      RewardType::Composite, RewardType::Placeholder, RewardType::Avatar};
  static inline const std::vector<RewardType> BoosterRewards = {RewardType::Booster,
                                                                RewardType::UnlockBooster};

  static RewardType GetRandomRewardType();
  static std::shared_ptr<Reward> RewardByType(RewardType type);
  // The same for the same seed. Trophies stand for any type.
  static std::shared_ptr<Reward> GetRandomReward(int seed, int q, RewardType type);
  static BoosterType GetRandomBoosterType();
  // First one of each type that must be there, then any.
  static RewardList GetRandomRewards(int quantity, const std::vector<RewardType>& mustHave);
  static Claimable GetRandomClaimable(int rewardCount);
  static Claimable GetRandomClaimable(int quantity, int seed, int q);
  // Of the catalogue's game elements.
  static std::shared_ptr<Reward> CreateUnlockGameElementReward(int index);
};

}  // namespace client
