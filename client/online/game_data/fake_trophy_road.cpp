/*
 * Builds a whole trophy road out of small generators: milestones form the reward track and the
 * pattern, seasons form the past and the active one. GetRandomTrophyRoad joins them. Rewards and
 * some numbers are random, while the shape of the track is fixed so that views have something
 * known to show.
 */
#include "client/online/game_data/fake_trophy_road.h"

#include "client/core/util/time_utils.h"
#include "client/online/game_data/fake_claimables.h"
#include "engine/math/random.h"

namespace client {

MilestoneModel TrophyRoadTest::GetRandomMilestone(int q) {
  MilestoneModel milestone;
  milestone.Threshold = Random::Int(1, 99);
  milestone.StateType = MilestoneStatus::Collectable;
  // The random threshold also serves as the seed of the claimable.
  milestone.Claimable = FakeClaimables::GetRandomClaimable(2, milestone.Threshold, q);
  return milestone;
}

std::vector<MilestoneModel> TrophyRoadTest::GetRandomMilestones(int maxMilestones, bool isRandom,
                                                                int milestoneStep) {
  const int count = isRandom ? Random::Int(1, maxMilestones - 1) : maxMilestones;
  std::vector<MilestoneModel> milestones;
  for (int i = 0; i < count; ++i) {
    // Only the claimable survives from the random milestone. State and threshold are replaced
    // below, so a step of 100 gives 0, 100, 200 and so on, in rising order.
    milestones.push_back(GetRandomMilestone(i));
    milestones.back().StateType = MilestoneStatus::Locked;
    milestones.back().Threshold = i * milestoneStep;
  }
  return milestones;
}

TrophyRoadProgress TrophyRoadTest::GetRandomRewardTrack() {
  TrophyRoadProgress track;
  track.Milestones = GetRandomMilestones(10, false, 100);
  // With thresholds from 0 to 900 this marks the first milestone alone, which agrees with a
  // progress of 50 between the first and the second.
  for (MilestoneModel& milestone : track.Milestones)
    if (milestone.Threshold < 51) milestone.StateType = MilestoneStatus::Collected;
  // Relies on the fixed count of 10 and on GetRandomMilestone setting a claimable. The first
  // milestone stays but gives nothing.
  track.Milestones[0].Claimable->Rewards.clear();
  track.Progress = 50;
  // The index of the last milestone, here 9.
  track.CycleIndex = static_cast<int32_t>(track.Milestones.size()) - 1;
  return track;
}

std::vector<MilestoneModel> TrophyRoadTest::GetRewardPattern(const TrophyRoadProgress&) {
  std::vector<MilestoneModel> pattern = GetRandomMilestones(10, false, 100);
  // Each entry gets 100 instead of its running total of 0 to 900. The track passed in is not read.
  for (MilestoneModel& milestone : pattern) milestone.Threshold = 100;
  return pattern;
}

OnFire TrophyRoadTest::GetOnFire() {
  return {.MaxWins = 3, .Wins = 2, .EndsAt = 0, .MaxEndsAt = 300000};
}

SeasonState TrophyRoadTest::GetRandomSeason(bool useClaimable) {
  SeasonState season;
  season.StartDate = TimeUtils::EpochMilliseconds();
  // One hour after the start, in milliseconds.
  season.EndDate = season.StartDate + 3600000;
  season.Trophies = 10000;
  season.Rank = 1;
  if (useClaimable) season.Claimable = FakeClaimables::GetRandomClaimable(2, 0, 0);
  return season;
}

std::vector<SeasonState> TrophyRoadTest::GetRandomSeasons(int numSeasons, bool isClaimable) {
  std::vector<SeasonState> seasons;
  for (int i = 0; i < numSeasons; ++i) seasons.push_back(GetRandomSeason(isClaimable));
  return seasons;
}

std::shared_ptr<TrophyRoadStateProtocol> TrophyRoadTest::GetRandomTrophyRoad(
    bool usePreviousSeasonClaimable) {
  auto road = std::make_shared<TrophyRoadStateProtocol>();
  road->RewardTrack = GetRandomRewardTrack();
  road->Matchmaking.emplace();
  road->Matchmaking->FromElo = 0;
  road->Matchmaking->ToElo = 10000;
  road->Matchmaking->MapId = MapId;
  // The track must be set before this, because it is dereferenced here.
  road->RewardPattern = GetRewardPattern(*road->RewardTrack);
  road->OnFire = GetOnFire();
  // The flag concerns past seasons only; the active one gets a claimable either way.
  road->PreviousSeasons = GetRandomSeasons(3, usePreviousSeasonClaimable);
  road->ActiveSeason = GetRandomSeason(true);
  return road;
}

}  // namespace client
