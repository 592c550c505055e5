/*
 * Plays a gain of trophies as a chain of milestone fills. Each view's completion calls back here,
 * and the next milestone is looked for from the start of the road. The last threshold taken keeps
 * the chain moving upwards. When the target is reached or no milestone is left, onComplete is
 * called.
 */
#include "client/meta/road/milestones_animator.h"

#include "client/meta/road/milestone_view.h"

namespace client {

void MilestonesAnimator::StartMilestoneAnimation(std::shared_ptr<const RoadContainer> newMilestones,
                                                 UiObject& newViewContainer, int newProgress,
                                                 int newTargetProgress,
                                                 ProgressIndicator& newIndicator,
                                                 std::function<void()> newOnComplete) {
  milestones = std::move(newMilestones);
  viewContainer = newViewContainer;
  progress = newProgress;
  targetProgress = newTargetProgress;
  indicator = newIndicator;
  onComplete = std::move(newOnComplete);
  // Forgets the run before, or its milestones would count as done.
  lastAnimatedMilestoneThreshold = 0;
  PlayNextMilestoneAnimOrComplete();
}

bool MilestonesAnimator::IsNextMilestone(const MilestoneModel& milestone) const {
  // From 120 to 250, with sizes of 100: the milestone at 100 was full before, 200 and 300 are
  // played, and 400 starts beyond the target.
  return lastAnimatedMilestoneThreshold < milestone.Threshold &&
         targetProgress >= milestone.Threshold - milestone.Size && progress < milestone.Threshold;
}

void MilestonesAnimator::PlayNextMilestoneAnimOrComplete() {
  for (int i = 0;; ++i) {
    const auto milestone = milestones->GetMilestone(i);
    // Ends the search at the first milestone that starts above the target, so they must be in
    // ascending order.
    if (!milestone || milestone->Threshold - milestone->Size > targetProgress) break;
    if (!IsNextMilestone(*milestone)) continue;
    // Noted before the view is looked for, so that a milestone without a view isn't tried again on
    // the next call.
    lastAnimatedMilestoneThreshold = milestone->Threshold;
    MilestoneView* view = TryFindView(milestone->Threshold);
    if (!view) continue;
    return view->PlayProgressAnimation(
        progress, targetProgress, *indicator, [self = Ref(this), threshold = milestone->Threshold] {
          // The animator may be gone by the time the fill ends.
          if (self) self->OnMilestoneViewProgressAnimationComplete(threshold);
        });
  }
  if (onComplete) onComplete();
}

MilestoneView* MilestonesAnimator::TryFindView(int threshold) const {
  for (SceneObject* cell : viewContainer->Children()) {
    // Inactive cells are skipped: their views may still hold the model of an earlier binding.
    if (!cell->IsActive() || cell->Children().empty()) continue;
    auto* view = cell->Children()[0]->Find<MilestoneView>();
    if (view && view->Model.Threshold == threshold) return view;
  }
  return nullptr;
}

void MilestonesAnimator::OnMilestoneViewProgressAnimationComplete(int target) {
  // In that example 200 is below 250 and the chain goes on; 300 isn't, and it ends there.
  if (target < targetProgress) return PlayNextMilestoneAnimOrComplete();
  if (onComplete) onComplete();
}

}  // namespace client
