/*
 * Turns milestones into markers. CreateMarker fills a plain Marker with type, reward, state and
 * ids, then copies it into a richer class if its type needs more for drawing. Views cast to those
 * classes, so the type and the class made for it have to stay in step. There is no shared state.
 */
#include "client/meta/markers/markers_factory.h"

namespace client {

std::pair<MarkerType, std::shared_ptr<Reward>> MarkersFactory::GetMarkerTypeReward(
    const MilestoneModel& milestone) {
  // Comes first, so a milestone at 0 is the start even if it has rewards, and its marker gets none
  // of them.
  if (milestone.Threshold == 0) return {MarkerType::Start, nullptr};
  // From here on rewards[0] exists.
  if (!milestone.Claimable || milestone.Claimable->Rewards.empty())
    return {MarkerType::Milestone, nullptr};
  const RewardList& rewards = milestone.Claimable->Rewards;
  // Coins followed by a league give League, not Currency. The cast is checked too, because
  // CreateMarker later casts the same reward by reference.
  for (const auto& reward : rewards)
    if (reward->Type == RewardType::League && dynamic_cast<const LeagueReward*>(reward.get()))
      return {MarkerType::League, reward};
  switch (rewards[0]->Type) {
    case RewardType::Trophies:
    case RewardType::Coins:
      return {MarkerType::Currency, rewards[0]};
    case RewardType::Booster:
    case RewardType::UnlockBooster:
      return {MarkerType::Booster, rewards[0]};
    case RewardType::UnlockGameElement:
      return {MarkerType::Unlock, rewards[0]};
    case RewardType::Title:
      return {MarkerType::Title, rewards[0]};
    default:
      // Also taken by a single reward of a type not listed above.
      return {MarkerType::MultipleRewards, rewards[0]};
  }
}

MarkerState MarkersFactory::GetMarkerState(const MilestoneModel& milestone) {
  switch (milestone.StateType) {
    case MilestoneStatus::Locked:
      return MarkerState::Locked;
    case MilestoneStatus::Collectable:
      return MarkerState::Unlocked;
    case MilestoneStatus::Collected:
      return MarkerState::Claimed;
    default:
      return MarkerState::None;
  }
}

// CreateMarker asks this for Booster and Currency alone. Types without an icon kind of their own
// get Default.
RewardIconType MarkersFactory::GetRewardIconType(MarkerType markerType) {
  switch (markerType) {
    case MarkerType::Booster:
      return RewardIconType::Booster;
    case MarkerType::Currency:
      return RewardIconType::Currency;
    case MarkerType::League:
      return RewardIconType::League;
    case MarkerType::Unlock:
      return RewardIconType::Unlock;
    default:
      return RewardIconType::Default;
  }
}

std::shared_ptr<RewardMarker> MarkersFactory::CreateRewardMarker(const Marker& marker,
                                                                 RewardIconType rewardIconType) {
  auto copy = std::make_shared<RewardMarker>();
  // Assigns the Marker part as a whole, so a field added to Marker is copied without a change
  // here. The reward itself is shared, not cloned.
  static_cast<Marker&>(*copy) = marker;
  copy->RewardIconType = rewardIconType;
  return copy;
}

std::shared_ptr<LeagueUnlockMarker> MarkersFactory::CreateLeagueMarker(
    const Marker& marker, const LeagueData& leagueData) {
  auto copy = std::make_shared<LeagueUnlockMarker>();
  static_cast<Marker&>(*copy) = marker;
  copy->LeagueData = leagueData;
  return copy;
}

std::shared_ptr<Marker> MarkersFactory::CreateMarker(const MilestoneModel& milestone) {
  Marker marker;
  marker.value = milestone.Threshold;
  std::tie(marker.markerType, marker.Reward) = GetMarkerTypeReward(milestone);
  marker.State = GetMarkerState(milestone);
  marker.MilestoneId = milestone.Id;
  // Set even where Reward stays null, as at the start or with an empty list of rewards.
  if (milestone.Claimable) marker.ClaimableId = milestone.Claimable->Id;
  switch (marker.markerType) {
    case MarkerType::Booster:
    case MarkerType::Currency:
      return CreateRewardMarker(marker, GetRewardIconType(marker.markerType));
    case MarkerType::League: {
      // Just the id is filled in, and the other fields keep their defaults.
      LeagueData league;
      league.Id = dynamic_cast<const LeagueReward&>(*marker.Reward).LeagueId;
      return CreateLeagueMarker(marker, league);
    }
    default:
      // Start, Milestone, Unlock, Title and MultipleRewards need nothing beyond the common fields.
      return std::make_shared<Marker>(marker);
  }
}

}  // namespace client
