// The displays of the single kinds of rewards.
#pragma once

#include "client/meta/model/reward_utils.h"
#include "client/meta/rewards/base_reward_async_display.h"

namespace client {

// Those that share one popup, a page each.
class RewardsPopupAsyncDisplay : public BaseRewardAsyncDisplay {
 public:
  void Add(std::shared_ptr<Reward> reward) { rewards.push_back(std::move(reward)); }
  void StartSequence() override;

 private:
  RewardList rewards;
};

class UnlockBoosterAsyncDisplay : public BaseRewardAsyncDisplay {
 public:
  explicit UnlockBoosterAsyncDisplay(std::shared_ptr<BoosterUnlockReward> reward)
      : boosterUnlockReward(std::move(reward)) {}
  void StartSequence() override;

 private:
  std::shared_ptr<BoosterUnlockReward> boosterUnlockReward;
};

// Shows the league of the current season, whatever the reward says.
class LeaguePromotionAsyncDisplay : public BaseRewardAsyncDisplay {
 public:
  explicit LeaguePromotionAsyncDisplay(std::shared_ptr<LeagueReward> reward)
      : leagueReward(std::move(reward)) {}
  void StartSequence() override;

 private:
  std::shared_ptr<LeagueReward> leagueReward;
};

class UnlockGameElementAsyncDisplay : public BaseRewardAsyncDisplay {
 public:
  explicit UnlockGameElementAsyncDisplay(std::shared_ptr<UnlockGameElement> newReward)
      : reward(std::move(newReward)) {}
  void StartSequence() override;

 private:
  std::shared_ptr<UnlockGameElement> reward;
};

// Also offers to put the title on.
class TitleAsyncDisplay : public BaseRewardAsyncDisplay {
 public:
  explicit TitleAsyncDisplay(std::shared_ptr<TitleReward> newReward)
      : reward(std::move(newReward)) {}
  void StartSequence() override;

 private:
  static void EquipTitle(const std::string& titleId, std::function<void(bool)> callback);

  std::shared_ptr<TitleReward> reward;
};

}  // namespace client
