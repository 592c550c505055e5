/*
 * Picks the few milestones around the player's points, places an item for each along the bar and
 * plays their claim animations. SetTrackItems chooses the window and stores it with its neighbours
 * in MilestonesInRange, from which both the item positions and the bar's fill are worked out. The
 * animations then run on the created items in two steps, start and conclude, with
 * anticipatingItems remembering which are in between.
 */
#include "client/meta/trophy_road/league_progress_track.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeagueProgressTrack)

void LeagueProgressTrack::ClearItems() {
  // Both lists refer to the same objects, so they are emptied together. firstItem and lastItem
  // aren't among them: they stay and are set anew.
  for (const Ref<ProgressTrackItem>& item : trackItems)
    if (item) item->Object().Destroy();
  trackItems.clear();
  anticipatingItems.clear();
  MilestonesInRange.clear();
}

void LeagueProgressTrack::SetTrackItems(const std::vector<MilestoneModel>& items, int currentPoints,
                                        bool evenDistribution, const Curve& distributionCurve) {
  // This empties MilestonesInRange too, so that list itself must not be passed in as `items`.
  ClearItems();
  if (items.empty()) return;
  const int size = static_cast<int>(items.size());
  const auto next = std::ranges::find_if(
      items, [&](const MilestoneModel& item) { return item.Threshold >= currentPoints; });
  const int index = next == items.end() ? -1 : static_cast<int>(next - items.begin());
  // The window starts one before the next milestone but leaves out both ends of the list. With 8
  // milestones at 0, 10 ... 70, 35 points and 3 visible, index is 4 and start is max(1, min(3, 4))
  // = 3, which gives 30, 40 and 50.
  const int start = std::max(1, std::min(index - 1, size - maxVisibleItems - 1));
  const int count = std::max(0, std::min(maxVisibleItems, size - 2));
  // With two milestones or fewer, count is 0; the bounds by size keep the iterators inside the
  // list.
  const std::vector<MilestoneModel> visible(items.begin() + std::min(start, size),
                                            items.begin() + std::min(start + count, size));

  MilestonesInRange = visible;
  if (visible.empty()) {
    MilestonesInRange = {items.front(), items.back()};
  } else {
    // The range reaches one milestone further on each side, here to 20 and 60. Those with the same
    // threshold as the window's edge are passed over, so an edge item doesn't land on the end of
    // the bar.
    const auto before = std::find_if(items.rbegin(), items.rend(), [&](const auto& item) {
      return item.Threshold < visible.front().Threshold;
    });
    const auto after = std::ranges::find_if(
        items, [&](const auto& item) { return item.Threshold > visible.back().Threshold; });
    if (before != items.rend()) MilestonesInRange.insert(MilestonesInRange.begin(), *before);
    if (after != items.end()) MilestonesInRange.push_back(*after);
  }
  // Comes after MilestonesInRange is complete, because the positions by trophies are measured
  // against it.
  CreateAndPositionItems(items.front(), items.back(), visible, evenDistribution, distributionCurve);
}

void LeagueProgressTrack::CreateAndPositionItems(const MilestoneModel& first,
                                                 const MilestoneModel& last,
                                                 const std::vector<MilestoneModel>& visible,
                                                 bool evenDistribution,
                                                 const Curve& distributionCurve) {
  firstItem->Set(first, *markerViewMap);
  lastItem->Set(last, *markerViewMap);
  for (size_t i = 0; i < visible.size(); ++i) {
    ProgressTrackItem& item = Instantiate(trackItemPrefab, trackContent);
    item.Set(visible[i], *markerViewMap);
    // Needs the marker view that Set has just made.
    if (visible[i].IsCollected()) item.Conclude();
    // Three even items stand at 1/4, 2/4 and 3/4 before the curve. By trophies, 30 in a range of
    // 20 to 60 stands at 10/40 = 0.25; the 1 as least divisor covers a range without width.
    const float x =
        evenDistribution
            ? distributionCurve.At(static_cast<float>(i + 1) /
                                   static_cast<float>(visible.size() + 1))
            : static_cast<float>(visible[i].Threshold - FirstMilestoneInRangeTrophies()) /
                  static_cast<float>(std::max(1, TotalTrophiesInRange()));
    UiObject& rectangle = item.Rect();
    // The same x for both anchors pins the item to a fraction of the content's width, so it keeps
    // its place when that width changes.
    rectangle.SetAnchors({x, rectangle.AnchorLow().Y}, {x, rectangle.AnchorHigh().Y});
    rectangle.SetAnchoredPosition({});
    rectangle.SetActive(true);
    trackItems.push_back(item);
  }
}

int LeagueProgressTrack::FirstMilestoneInRangeTrophies() const {
  return MilestonesInRange.empty() ? 0 : MilestonesInRange.front().Threshold;
}

int LeagueProgressTrack::TotalTrophiesInRange() const {
  return MilestonesInRange.empty()
             ? 0
             : MilestonesInRange.back().Threshold - MilestonesInRange.front().Threshold;
}

void LeagueProgressTrack::StartAnticipationAnimationInRange(int min, int max) {
  if (!anticipatingItems.empty()) {
    Brackwenlog::LogWarning("Anticipation animations are already running, Concluding.");
    ConcludeAnticipationAnimations();
  }
  // Going from 120 to 150, a milestone at 120 is left out and one at 150 is included.
  for (const Ref<ProgressTrackItem>& item : trackItems)
    if (item && item->Milestone.Threshold > min && item->Milestone.Threshold <= max &&
        !item->Milestone.IsCollected())
      anticipatingItems.push_back(item);
  for (const Ref<ProgressTrackItem>& item : anticipatingItems) item->Anticipate();
}

void LeagueProgressTrack::ConcludeAnticipationAnimations() {
  // The list is emptied before the first item concludes, so a second call finds nothing to do.
  for (const Ref<ProgressTrackItem>& item : std::exchange(anticipatingItems, {}))
    if (item) item->Conclude();
}

}  // namespace client
