// One milestone of the trophy road: what a player gets for so many trophies.
#pragma once

#include <optional>

#include "base/error.h"
#include "protocol/reward.h"

namespace protocol {

enum class MilestoneStatus : int32_t { None, Locked, Collectable, Collected };
ENUM_NAMES(MilestoneStatus, None, Locked, Collectable, Collected)

struct BoosterUnlock {
  BoosterKind BoosterType = BoosterKind::Exploder;
  std::shared_ptr<protocol::Reward> Reward;
};
FIELDS(BoosterUnlock, BoosterType, Reward)

struct MilestoneModel {
  std::optional<protocol::Claimable> Claimable;
  std::string Id;
  std::string MapId;
  // The trophies at which it is reached; in the pattern, those since the pattern's previous one.
  int32_t Threshold = 0;
  MilestoneStatus StateType = MilestoneStatus::None;
  int32_t Size = 0;  // trophies since the previous milestone
  std::optional<protocol::BoosterUnlock> BoosterUnlock;
  std::string Title;
  bool isChapterMilestone = false;

  bool IsLocked() const { return StateType == MilestoneStatus::Locked; }
  bool IsCollectable() const { return StateType == MilestoneStatus::Collectable; }
  bool IsCollected() const { return StateType == MilestoneStatus::Collected; }
  bool HasLeagueReward() const { return FindReward(RewardType::League) != nullptr; }
  bool IsLockedLeagueMilestone() const { return IsLocked() && HasLeagueReward(); }

  std::shared_ptr<Reward> FindReward(RewardType type) const;
  // None without a reward of that type. An Error when the first one is no T.
  template <class T>
  std::shared_ptr<T> GetFirstRewardOfType(RewardType type) const {
    const std::shared_ptr<Reward> found = FindReward(type);
    auto reward = std::dynamic_pointer_cast<T>(found);
    if (found && !reward)
      throw base::Error(base::ErrorKind::InvalidCast, "the reward is of another class");
    return reward;
  }
  // How much of the way from the previous milestone lies behind the player: 0 to 1.
  float GetProgressFactor(int32_t progress) const;

  // Without what unlocks a booster, title and chapter.
  MilestoneModel Clone() const;
};
FIELDS(MilestoneModel, Claimable, Id, MapId, Threshold, StateType, Size, BoosterUnlock, Title,
       isChapterMilestone)

struct ChapterModel {
  std::string Title;
  std::vector<MilestoneModel> Milestones;

  ChapterModel Clone() const { return *this; }
};
FIELDS(ChapterModel, Title, Milestones)

}  // namespace protocol
