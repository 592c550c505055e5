/*
 * Declares the stateless steps that make a marker from a milestone; CreateMarker runs the others
 * in order.
 */
#pragma once

#include <utility>

#include "client/meta/markers/marker.h"
#include "protocol/milestone.h"

namespace client {

struct MarkersFactory {
  static std::shared_ptr<Marker> CreateMarker(const MilestoneModel& milestone);

  // A league counts wherever it stands among the rewards, else the first one.
  static std::pair<MarkerType, std::shared_ptr<Reward>> GetMarkerTypeReward(
      const MilestoneModel& milestone);
  // Collectable becomes Unlocked and Collected becomes Claimed; a status it doesn't know gives
  // None.
  static MarkerState GetMarkerState(const MilestoneModel& milestone);
  static RewardIconType GetRewardIconType(MarkerType markerType);

  // Both copy the given marker into a new object and leave the original as it is.
  static std::shared_ptr<RewardMarker> CreateRewardMarker(const Marker& marker,
                                                          RewardIconType rewardIconType);
  static std::shared_ptr<LeagueUnlockMarker> CreateLeagueMarker(const Marker& marker,
                                                                const LeagueData& leagueData);
};

}  // namespace client
