// The trophy road: a track of milestones that keep their status, then a pattern that repeats without
// end. With it come the seasons, the streak of victories and the next match.
#pragma once

#include <algorithm>

#include "protocol/matchmaking_model.h"
#include "protocol/milestone.h"
#include "protocol/season.h"

namespace protocol {

struct TrophyRoadProgress {
  std::vector<MilestoneModel> Milestones;  // by Threshold
  int32_t CycleIndex = 0;                  // the track's milestone behind which the pattern begins
  int32_t Progress = 0;                    // the player's trophies

  int32_t ZeroBasedCycleIndex() const { return CycleIndex - 1; }
  TrophyRoadProgress Clone() const { return *this; }
};
FIELDS(TrophyRoadProgress, Milestones, CycleIndex, Progress)

// A row of victories.
struct OnFire {
  int32_t MaxWins = 3;
  int32_t Wins = 0;
  int64_t EndsAt = 0;     // milliseconds since 1970, UTC
  int64_t MaxEndsAt = 0;  // the longest it can last, in milliseconds
};
FIELDS(OnFire, MaxWins, Wins, EndsAt, MaxEndsAt)

class TrophyRoadMilestoneEnumerator;

class RoadContainer {
 public:
  virtual ~RoadContainer() = default;

  // Has to come before the other operations; a second call changes nothing.
  virtual void Init() = 0;
  // The last milestone that so many trophies reach; −1 for none.
  virtual int32_t GetMilestoneIndex(int32_t value) const = 0;
  // None below 0, and behind the track where no pattern follows.
  virtual std::optional<MilestoneModel> GetMilestone(int32_t index) const = 0;
  virtual int32_t Progress() const = 0;
  // What can be collected now, in the track's order.
  virtual std::vector<Claimable> Claimables() const = 0;
  virtual TrophyRoadMilestoneEnumerator GetEnumerator() const = 0;
  virtual std::string Name() const = 0;
  virtual std::unique_ptr<RoadContainer> Clone() const = 0;

  // Fills their Size.
  static void ProcessMilestones(std::vector<MilestoneModel>& milestones);
};

// Steps along a road. Most have no end: callers take as many milestones as they need.
class TrophyRoadMilestoneEnumerator {
 public:
  explicit TrophyRoadMilestoneEnumerator(const RoadContainer& road) : stateProtocol(&road) {}

  bool MoveNext() { return stateProtocol->GetMilestone(++index).has_value(); }
  std::optional<MilestoneModel> Current() const { return stateProtocol->GetMilestone(index); }
  void Reset() { index = -1; }

 private:
  const RoadContainer* stateProtocol;
  int32_t index = -1;
};

class TrophyRoadStateProtocol : public RoadContainer {
 public:
  static constexpr const char* ModuleName = "TrophyRoad";

  std::optional<TrophyRoadProgress> RewardTrack;
  std::vector<MilestoneModel> RewardPattern;
  std::optional<TrophyRoadMatchmakingModel> Matchmaking;
  std::vector<SeasonState> PreviousSeasons;
  std::optional<SeasonState> ActiveSeason;
  std::string Title;
  int64_t MapRotationDate = 0;  // when the next map comes, in milliseconds since 1970, UTC
  std::optional<protocol::OnFire> OnFire;
  int32_t LifetimeTrophies = 0;
  std::optional<protocol::LeagueData> LeagueData;

  void Init() override;
  int32_t GetMilestoneIndex(int32_t trophies) const override;
  std::optional<MilestoneModel> GetMilestone(int32_t index) const override;
  int32_t Progress() const override { return RewardTrack ? RewardTrack->Progress : 0; }
  std::vector<Claimable> Claimables() const override;
  TrophyRoadMilestoneEnumerator GetEnumerator() const override {
    return TrophyRoadMilestoneEnumerator(*this);
  }
  std::string Name() const override { return ModuleName; }
  std::unique_ptr<RoadContainer> Clone() const override;

  int32_t TrackSize() const;
  int32_t TrackMaxTrophies() const;
  // The first ended season whose grant waits.
  const SeasonState* LastSeasonClaimables() const;
  // The threshold of the next league's milestone, none behind the last one.
  std::optional<int32_t> GetTrophiesToNextLeague(int32_t fromTrophies) const;

  int32_t RewardPatternTotalTrophies() const { return rewardPatternTotalTrophies; }

 private:
  // Without one the road ends with its track.
  bool hasPattern() const { return rewardPatternTotalTrophies > 0 && TrackSize() > 0; }
  // The milestone of the track behind which the pattern is counted.
  int32_t cycleIndex() const { return std::clamp(RewardTrack->CycleIndex, 0, TrackSize() - 1); }

  int32_t rewardPatternTotalTrophies = 0;  // of one round
  int32_t patternSize = 0;
  std::vector<int32_t> patternAccumulatedTrophies;
  bool initialized = false;
};
FIELDS(TrophyRoadStateProtocol, RewardTrack, RewardPattern, Matchmaking, PreviousSeasons,
       ActiveSeason, Title, MapRotationDate, OnFire, LifetimeTrophies, LeagueData)

struct TrophyRoadConfigProtocol {
  std::vector<std::string> Tips;  // shown while an opponent is looked for
};
FIELDS(TrophyRoadConfigProtocol, Tips)

struct RoadContainerUtils {
  // So many milestones from that index on.
  static std::vector<MilestoneModel> GetAdjacentMilestones(const RoadContainer& container,
                                                           int32_t startIndex,
                                                           int32_t desiredAmount);
};

// The road as the client holds it, and what it is asked for most.
class LegacyModulesData {
 public:
  std::shared_ptr<TrophyRoadStateProtocol> TrophyRoad;

  // Empty texts where there is no road.
  std::string GetMatchmakingMapId() const;
  std::string GetMatchmakingBotKey() const;
  std::string GetMapName() const;
  std::string GetCurrentArena() const { return GetMapName(); }
  // None without a road.
  TrophyRoadMatchmakingModel* GetMatchmaking() const;
  std::vector<std::string> GetAllMapsIds() const;

  // Both players take their match's seed from the room's name, and so get the same one.
  static int32_t ComputeSeed(const std::string& roomId);
};

}  // namespace protocol
