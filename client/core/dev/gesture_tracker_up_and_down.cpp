/*
 * Recognises two fingers that swipe in opposite directions, by noting when and where each one
 * touched down and lifted. Update sorts the current touches into OnTouchStart and OnTouchEnd, and
 * each lift of a tracked finger checks both stored swipes and raises OnGestured if they fit
 * together.
 */
#include "client/core/dev/gesture_tracker_up_and_down.h"

#include <cmath>

#include "engine/device/screen.h"
#include "engine/time/clock.h"

namespace client {

using engine::TouchPhase;

void GestureTrackerUpAndDown::Update() {
  for (const engine::Touch& touch : engine::Input::Touches()) {
    if (touch.Phase == TouchPhase::Began) OnTouchStart(touch.Finger, touch.Position);
    if (touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Cancelled)
      OnTouchEnd(touch.Finger, touch.Position);
  }
}

void GestureTrackerUpAndDown::OnTouchStart(int id, engine::Vector2 position) {
  // There are slots for fingers 0 and 1 alone, so a third finger is ignored and can't write past
  // the arrays.
  if (id >= 0 && id < NumOfTouches)
    touchDataStart[id] = {static_cast<float>(engine::Time::Now()), position};
}

void GestureTrackerUpAndDown::OnTouchEnd(int id, engine::Vector2 position) {
  if (id < 0 || id >= NumOfTouches) return;
  touchDataFinish[id] = {static_cast<float>(engine::Time::Now()), position};
  if (IsGestureCompleted()) OnGestured.Raise();
}

bool GestureTrackerUpAndDown::IsGestureCompleted() const {
  const auto apart = [](const TouchData* touches) {
    return std::abs(touches[0].Time - touches[1].Time);
  };
  if (apart(touchDataStart) > config.MinDurationBetweenTouchesStarts ||
      apart(touchDataFinish) > config.MinDurationBetweenTouchesEnds)
    return false;
  const auto isUp = [&](int i) { return IsValidSwipeUp(touchDataStart[i], touchDataFinish[i]); };
  const auto isDown = [&](int i) {
    return IsValidSwipeDown(touchDataStart[i], touchDataFinish[i]);
  };
  // Either finger may be the one that goes up.
  return (isUp(0) && isDown(1)) || (isDown(0) && isUp(1));
}

bool GestureTrackerUpAndDown::IsValidSwipeUp(const TouchData& start,
                                             const TouchData& finish) const {
  // On a screen 1000 pixels high, a way from 200 to 800 gives 0.6 and passes a limit of 0.5.
  // Exactly 0.5 doesn't.
  return (finish.Position.Y - start.Position.Y) / engine::Screen::Size().Y >
         config.MinGestureDistanceScreenRatio;
}

bool GestureTrackerUpAndDown::IsValidSwipeDown(const TouchData& start,
                                               const TouchData& finish) const {
  // Swapping the ends turns the sign round: from 800 down to 200 counts as 0.6 upwards.
  return IsValidSwipeUp(finish, start);
}

}  // namespace client
