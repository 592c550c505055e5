// Fills the milestones between the old number of trophies and the new one, one after the other.
#pragma once

#include <functional>
#include <memory>

#include "client/meta/road/progress_indicator.h"
#include "protocol/trophy_road.h"

namespace client {

class MilestoneView;

class MilestonesAnimator : public Tracked {
 public:
  // The views are those among the container's cells. A milestone without one is passed over.
  void StartMilestoneAnimation(std::shared_ptr<const RoadContainer> newMilestones,
                               UiObject& newViewContainer, int newProgress, int newTargetProgress,
                               ProgressIndicator& newIndicator,
                               std::function<void()> newOnComplete);
  void PlayNextMilestoneAnimOrComplete();
  bool IsNextMilestone(const MilestoneModel& milestone) const;
  // None where its cell isn't there.
  MilestoneView* TryFindView(int threshold) const;
  void OnMilestoneViewProgressAnimationComplete(int target);

 private:
  int lastAnimatedMilestoneThreshold = 0;
  Ref<UiObject> viewContainer;
  std::function<void()> onComplete;
  std::shared_ptr<const RoadContainer> milestones;
  int targetProgress = 0;
  Ref<ProgressIndicator> indicator;
  int progress = 0;
};

}  // namespace client
