/*
 * Sets a milestone's fill at rest, or runs it from the old progress to the new one. In a run the
 * bar, its edge, the indicator's number and the road's scrolling start together and share one
 * duration. The end hangs on the fill's tween alone: its completion stops the effects and then
 * calls onComplete, by which the caller goes on to the next milestone.
 */
#include "client/meta/road/milestone_progress_animation.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MilestoneProgressAnimation)

void MilestoneProgressAnimation::Initialize(const MilestoneModel& milestone, int progress,
                                            int targetProgress) {
  const float start = milestone.GetProgressFactor(progress);
  fillbar->SetBackgroundFill(milestone.GetProgressFactor(targetProgress));
  fillbar->SetForegroundFill(start);
  progressEdgeAnimation->UpdatePosition(start);
  progressEdgeAnimation->Stop(true);
}

void MilestoneProgressAnimation::StartAnimation(const MilestoneModel& milestone, int progress,
                                                int targetProgress, ProgressIndicator& indicator,
                                                std::function<void()> onComplete) {
  const float start = milestone.GetProgressFactor(progress);
  const float target = milestone.GetProgressFactor(targetProgress);
  progressEdgeAnimation->Play();
  fillbar->Play();
  progressEdgeAnimation->UpdatePosition(start);
  fillSfx->Play();
  // The number stops at this milestone's top: with a threshold of 200 and a target of 250 it
  // counts to 200 here, and the next milestone brings the rest.
  indicator.AnimateValue(std::min(milestone.Threshold, targetProgress), animDuration);
  // The difference of the two factors, times the height of the bar, is how far the edge will rise.
  scrollAlong(indicator, progressEdgeAnimation->GetTargetYPosition(target - start));

  // The tween's getter and setter both need the current fill, and they outlive this call, so they
  // share it on the heap.
  const auto shown = std::make_shared<float>(start);
  Animate<float>([shown] { return *shown; },
                 [this, shown](float value) {
                   *shown = value;
                   fillbar->SetForegroundFill(value);
                   progressEdgeAnimation->UpdatePosition(value);
                 },
                 target, animDuration)
      .SetEase(fillEase)
      .SetTarget(this)
      .OnComplete([this, target, onComplete = std::move(onComplete)] {
        fillbar->Stop();
        progressEdgeAnimation->Stop(false);
        fillSfx->Stop();
        // Only a milestone filled to its top gets the end sound; one that stops halfway just falls
        // silent.
        if (target >= 1) fillEndSfx->Play();
        onComplete();
      });
}

// Upwards only: the indicator comes back to where its parent has its middle.
void MilestoneProgressAnimation::scrollAlong(ProgressIndicator& indicator, float rise) {
  RecyclingList& road = *indicator.Scroller;
  // With a rise of 120 and the indicator at -50, the road moves by 70. With a rise of 30 the sum
  // is -20, so it stays where it is.
  const float way = std::max(0.0f, rise + indicator.Object().Position().Y);
  // A smaller scroll position is nearer the far end of the road.
  Animate(road, &RecyclingList::ScrollPosition, &RecyclingList::SetScrollPosition,
          road.ScrollPosition() - way, animDuration)
      .SetEase(fillEase)
      .OnStep([indicator = Ref(indicator)] {
        // The indicator may be gone before the scrolling ends, hence the checked reference.
        if (indicator) indicator->UpdateIndicator();
      });
}

}  // namespace client
