// The displays that a list of rewards needs, one after the other: rewards that follow each other share
// a popup, and the special ones have a screen of their own.
//
//   auto playlist = std::make_shared<RewardsAsyncDisplayPlaylist>(rewards);
//   playlist->Start([](RewardsAsyncDisplayPlaylist& ended) { ended.Dispose(); });
#pragma once

#include <functional>
#include <set>

#include "client/meta/rewards/reward_async_displays.h"

namespace client {

class RewardsAsyncDisplayPlaylist
    : public std::enable_shared_from_this<RewardsAsyncDisplayPlaylist> {
 public:
  using Completion = std::function<void(RewardsAsyncDisplayPlaylist&)>;

  static constexpr const char* LogTag = "RewardsAsyncDisplay";
  static inline const std::set<RewardType> ShownInPopup = {RewardType::Trophies, RewardType::Coins,
                                                           RewardType::Booster, RewardType::Stars,
                                                           RewardType::OnFire};
  static inline const std::set<RewardType> ShownUniquely = {
      RewardType::UnlockBooster, RewardType::League, RewardType::UnlockGameElement,
      RewardType::Title};

  explicit RewardsAsyncDisplayPlaylist(const RewardList& rewards);

  // Without any display only the completion runs.
  void Start(Completion newOnComplete);
  void Dispose();
  void ClearCompleteListener() { onComplete = nullptr; }

  // What it shows went without a word: it will never go on.
  bool IsAbandoned() const;
  const std::vector<std::shared_ptr<BaseRewardAsyncDisplay>>& Displays() const {
    return displaysPlaylist;
  }

 private:
  void show(size_t index);
  void onDisplayComplete();

  std::vector<std::shared_ptr<BaseRewardAsyncDisplay>> displaysPlaylist;
  size_t currentDisplayIndex = 0;
  Completion onComplete;
};

}  // namespace client
