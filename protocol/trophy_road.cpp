/*
 * Turns trophies into milestones and back. The track's milestones are stored; those of the
 * repeating pattern are computed on demand. Init() has to run first: it bounds the numbers, fills
 * the sizes of the track and adds up the pattern, and GetMilestone() and GetMilestoneIndex() rely
 * on those sums. The league search and the adjacent milestones build on these two. Beside them
 * stand lookups for claimables and the next match, and a seed made from a room's name.
 */
#include "protocol/trophy_road.h"

#include <md5.h>

#include <algorithm>
#include <array>

namespace protocol {
namespace {

// Nobody comes further. Whatever numbers an answer has, one can go along the road and count on it.
constexpr int32_t MostTrophies = 1'000'000;

void Bound(int32_t& trophies) { trophies = std::clamp(trophies, 0, MostTrophies); }

}  // namespace

// --- Milestones and seasons

std::shared_ptr<Reward> MilestoneModel::FindReward(RewardType type) const {
  if (Claimable)
    for (const auto& reward : Claimable->Rewards)
      if (reward && reward->Type == type) return reward;
  return nullptr;
}

// A milestone's stretch begins at Threshold - Size: with Threshold 300 and Size 100, a progress of
// 250 gives 0.5. A Size of 0 never gets to the division, as one of the two comparisons holds then.
float MilestoneModel::GetProgressFactor(int32_t progress) const {
  const int32_t start = Threshold - Size;
  if (progress <= start) return 0;
  if (progress >= Threshold) return 1;
  return static_cast<float>(progress - start) / static_cast<float>(Size);
}

// The fields are copied one by one, so a new field of MilestoneModel has to be added here too.
MilestoneModel MilestoneModel::Clone() const {
  MilestoneModel copy;
  if (Claimable) copy.Claimable = Claimable->Clone();
  copy.Id = Id;
  copy.MapId = MapId;
  copy.Threshold = Threshold;
  copy.StateType = StateType;
  copy.Size = Size;
  return copy;
}

// --- The next match

PropertyTable TrophyRoadMatchmakingModel::CustomRoomProperties() const {
  PropertyTable properties;
  properties[Keys[MMR_INDEX]] = MMR;
  properties[Keys[ENV_INDEX]] = EnvironmentMatchmakingCode;
  properties[Keys[GANEMODE_INDEX]] = GameModeHashCode;
  properties[Keys[ROADTYPE_INDEX]] = RoadType;
  properties[Keys[BRACKET_INDEX]] = Bracket;
  return properties;
}

// --- The road

void RoadContainer::ProcessMilestones(std::vector<MilestoneModel>& milestones) {
  // The first milestone is measured from 0, and thresholds have to ascend: 100, 250, 450 give the
  // sizes 100, 150, 200.
  int32_t previous = 0;
  for (MilestoneModel& milestone : milestones) {
    milestone.Size = milestone.Threshold - previous;
    previous = milestone.Threshold;
  }
}

void TrophyRoadStateProtocol::Init() {
  if (std::exchange(initialized, true)) return;
  patternSize = static_cast<int32_t>(RewardPattern.size());
  rewardPatternTotalTrophies = 0;
  patternAccumulatedTrophies.clear();
  for (MilestoneModel& milestone : RewardPattern) {
    Bound(milestone.Threshold);
    // Bounding after each step keeps the sum from overflowing. Thresholds of 50 and 100 accumulate
    // to 50 and 150, and 150 is the length of one round.
    Bound(rewardPatternTotalTrophies += milestone.Threshold);
    patternAccumulatedTrophies.push_back(rewardPatternTotalTrophies);
  }
  if (!RewardTrack) return;
  Bound(RewardTrack->Progress);
  // TrackSize() itself is allowed, since GetTrophiesToNextLeague() takes CycleIndex as an
  // exclusive end; cycleIndex() clamps it further where an index is needed.
  RewardTrack->CycleIndex = std::clamp(RewardTrack->CycleIndex, 0, TrackSize());
  for (MilestoneModel& milestone : RewardTrack->Milestones) Bound(milestone.Threshold);
  ProcessMilestones(RewardTrack->Milestones);
}

int32_t TrophyRoadStateProtocol::TrackSize() const {
  return RewardTrack ? static_cast<int32_t>(RewardTrack->Milestones.size()) : 0;
}

int32_t TrophyRoadStateProtocol::TrackMaxTrophies() const {
  return TrackSize() > 0 ? RewardTrack->Milestones.back().Threshold : 0;
}

std::optional<MilestoneModel> TrophyRoadStateProtocol::GetMilestone(int32_t index) const {
  if (index < 0) return std::nullopt;
  if (index < TrackSize()) return RewardTrack->Milestones[static_cast<size_t>(index)];
  if (!hasPattern()) return std::nullopt;
  // With a track of 100 and 200, CycleIndex 1 and a pattern of 50 and 100, index 4 is step 2:
  // entry 0 of the second round, at 200 + 150 + 50 = 400.
  const int32_t cycle = cycleIndex(), step = index - cycle - 1;
  const auto entry = static_cast<size_t>(step % patternSize);
  MilestoneModel milestone = RewardPattern[entry].Clone();
  // In the pattern a Threshold is the distance from the milestone before, so it becomes the Size
  // before the absolute threshold replaces it.
  milestone.Size = milestone.Threshold;
  milestone.Threshold = RewardTrack->Milestones[static_cast<size_t>(cycle)].Threshold +
                        step / patternSize * rewardPatternTotalTrophies +
                        patternAccumulatedTrophies[entry];
  return milestone;
}

int32_t TrophyRoadStateProtocol::GetMilestoneIndex(int32_t trophies) const {
  // A threshold equal to the value counts as reached. The search halves the range and so needs
  // ascending thresholds.
  const auto countReached = [](const auto& thresholds, int32_t value, auto... project) {
    return static_cast<int32_t>(std::ranges::upper_bound(thresholds, value, {}, project...) -
                                thresholds.begin());
  };
  if (TrackSize() > 0 && (trophies <= TrackMaxTrophies() || !hasPattern()))
    return countReached(RewardTrack->Milestones, trophies, &MilestoneModel::Threshold) - 1;
  if (!hasPattern()) return -1;
  const int32_t cycle = cycleIndex();
  // In the example of GetMilestone(), 360 trophies are 160 beyond 200: one round of 150 makes two
  // milestones, the other 10 reach none, and the index is 1 + 2 + 0 = 3.
  const int32_t beyond = trophies - RewardTrack->Milestones[static_cast<size_t>(cycle)].Threshold;
  return cycle + beyond / rewardPatternTotalTrophies * patternSize +
         countReached(patternAccumulatedTrophies, beyond % rewardPatternTotalTrophies);
}

std::vector<Claimable> TrophyRoadStateProtocol::Claimables() const {
  std::vector<Claimable> claimables;
  if (RewardTrack)
    for (const MilestoneModel& milestone : RewardTrack->Milestones)
      if (milestone.IsCollectable() && milestone.Claimable)
        claimables.push_back(*milestone.Claimable);
  return claimables;
}

const SeasonState* TrophyRoadStateProtocol::LastSeasonClaimables() const {
  const auto found = std::ranges::find_if(
      PreviousSeasons, [](const SeasonState& season) { return season.Claimable.has_value(); });
  return found == PreviousSeasons.end() ? nullptr : &*found;
}

std::optional<int32_t> TrophyRoadStateProtocol::GetTrophiesToNextLeague(
    int32_t fromTrophies) const {
  const int32_t end = RewardTrack ? RewardTrack->CycleIndex : 0;
  for (int32_t i = GetMilestoneIndex(fromTrophies) + 1; i < end; ++i) {
    const auto milestone = GetMilestone(i);
    if (!milestone) break;
    if (milestone->HasLeagueReward()) return milestone->Threshold;
  }
  return std::nullopt;
}

std::unique_ptr<RoadContainer> TrophyRoadStateProtocol::Clone() const {
  auto copy = std::make_unique<TrophyRoadStateProtocol>(*this);
  // Lets Init() run again on the copy, so that its sums and sizes can follow changes to its
  // milestones.
  copy->initialized = false;
  return copy;
}

std::vector<MilestoneModel> RoadContainerUtils::GetAdjacentMilestones(
    const RoadContainer& container, int32_t startIndex, int32_t desiredAmount) {
  std::vector<MilestoneModel> milestones;
  for (int32_t i = 0; i < desiredAmount; ++i)
    if (auto milestone = container.GetMilestone(startIndex + i))
      milestones.push_back(std::move(*milestone));
  return milestones;
}

// --- What the client asks for

TrophyRoadMatchmakingModel* LegacyModulesData::GetMatchmaking() const {
  return TrophyRoad && TrophyRoad->Matchmaking ? &*TrophyRoad->Matchmaking : nullptr;
}
std::string LegacyModulesData::GetMatchmakingMapId() const {
  const auto* model = GetMatchmaking();
  return model ? model->MapId : "";
}
std::string LegacyModulesData::GetMatchmakingBotKey() const {
  const auto* model = GetMatchmaking();
  return model ? model->BotKey : "";
}
std::string LegacyModulesData::GetMapName() const {
  const auto* model = GetMatchmaking();
  return model ? model->GameModeId : "";
}
std::vector<std::string> LegacyModulesData::GetAllMapsIds() const {
  const auto* model = GetMatchmaking();
  return model ? model->MapIds : std::vector<std::string>();
}

int32_t LegacyModulesData::ComputeSeed(const std::string& roomId) {
  MD5_CTX context;
  MD5Init(&context);
  MD5Update(&context, reinterpret_cast<const uint8_t*>(roomId.data()), roomId.size());
  std::array<uint8_t, MD5_DIGEST_LENGTH> digest;
  MD5Final(digest.data(), &context);
  uint32_t seed = 0;
  // Takes the first four bytes with the lowest first, whatever the machine's byte order: 01 02 03
  // 04 gives 0x04030201. The result may be negative.
  for (size_t i = 4; i-- > 0;) seed = seed << 8 | digest[i];
  return static_cast<int32_t>(seed);
}

}  // namespace protocol
