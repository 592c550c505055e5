// Notices two fingers that swipe at the same time, one up and one down.
#pragma once

#include "engine/scene/event.h"
#include "engine/ui/input.h"

namespace client {

class GestureTrackerUpAndDown {
 public:
  struct Config {
    float MinDurationBetweenTouchesStarts = 0.3f;  // the most, whatever their names say; seconds
    float MinDurationBetweenTouchesEnds = 0.3f;
    float MinGestureDistanceScreenRatio = 0.5f;  // of the screen's height
  };
  struct TouchData {
    float Time = 0;
    engine::Vector2 Position;  // in pixels, from the lower edge
  };
  static constexpr int NumOfTouches = 2;

  explicit GestureTrackerUpAndDown(const Config& settings) : config(settings) {}

  engine::Event<> OnGestured;

  void Update();
  void OnTouchStart(int id, engine::Vector2 position);
  void OnTouchEnd(int id, engine::Vector2 position);
  bool IsGestureCompleted() const;
  bool IsValidSwipeUp(const TouchData& start, const TouchData& finish) const;
  bool IsValidSwipeDown(const TouchData& start, const TouchData& finish) const;

 private:
  const Config config;
  TouchData touchDataStart[NumOfTouches];
  TouchData touchDataFinish[NumOfTouches];
};
FIELDS(GestureTrackerUpAndDown::Config, MinDurationBetweenTouchesStarts,
       MinDurationBetweenTouchesEnds, MinGestureDistanceScreenRatio)

}  // namespace client
