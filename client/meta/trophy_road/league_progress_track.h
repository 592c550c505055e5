// The milestones along the league's bar: the few that are near the player, and those of the leagues
// at both ends.
#pragma once

#include <vector>

#include "client/meta/trophy_road/progress_track_item.h"
#include "engine/math/curve.h"

namespace client {

class LeagueProgressTrack : public Component {
 public:
  std::vector<MilestoneModel> MilestonesInRange;  // those that the bar spans now

  // At least two, by their thresholds. They stand as far apart as their trophies say, or by a curve.
  void SetTrackItems(const std::vector<MilestoneModel>& items, int currentPoints,
                     bool evenDistribution, const Curve& distributionCurve);
  void ClearItems();

  int TotalTrophiesInRange() const;
  int FirstMilestoneInRangeTrophies() const;

  // What lies above `min` and up to `max` waits to be claimed; then it has been.
  void StartAnticipationAnimationInRange(int min, int max);
  void ConcludeAnticipationAnimations();

 private:
  void CreateAndPositionItems(const MilestoneModel& first, const MilestoneModel& last,
                              const std::vector<MilestoneModel>& visible, bool evenDistribution,
                              const Curve& distributionCurve);

  Asset<MarkerViewMap> markerViewMap;
  Asset<ProgressTrackItem> trackItemPrefab;
  Ref<ProgressTrackItem> firstItem, lastItem;
  Ref<UiObject> trackContent;
  int maxVisibleItems = 3;
  std::vector<Ref<ProgressTrackItem>> trackItems;
  std::vector<Ref<ProgressTrackItem>> anticipatingItems;

  friend FIELDS_OF(LeagueProgressTrack, Component, markerViewMap, trackItemPrefab, firstItem,
                   lastItem, trackContent, maxVisibleItems)
};

}  // namespace client
