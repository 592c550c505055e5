// A made-up trophy road, for play without a backend and for looking at its views.
#pragma once

#include <memory>
#include <vector>

#include "client/names.h"
#include "protocol/trophy_road.h"

namespace client {

struct TrophyRoadTest {
  static constexpr const char* MapId = "350A7D0B58C1CD83";

  static std::shared_ptr<TrophyRoadStateProtocol> GetRandomTrophyRoad(
      bool usePreviousSeasonClaimable);

  static MilestoneModel GetRandomMilestone(int q);
  // By chance at least one and fewer than `maxMilestones`; else exactly as many.
  static std::vector<MilestoneModel> GetRandomMilestones(int maxMilestones, bool isRandom,
                                                         int milestoneStep);
  static TrophyRoadProgress GetRandomRewardTrack();
  static std::vector<MilestoneModel> GetRewardPattern(const TrophyRoadProgress& trophyRoadProgress);
  static OnFire GetOnFire();
  static SeasonState GetRandomSeason(bool useClaimable);
  static std::vector<SeasonState> GetRandomSeasons(int numSeasons, bool isClaimable);
};

}  // namespace client
