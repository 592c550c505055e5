// Shows which part of something long is seen, and moves it. A scroll view keeps its bars right.
#pragma once

#include "engine/ui/track_control.h"

namespace engine {

class ScrollBar : public TrackControl {
 public:
  bool IsVertical = true;

  // 0 to 1; 1 is the top, or the right end.
  float Value() const { return value; }
  void SetValue(float newValue);
  void SetValueWithoutEvent(float newValue);
  Event<float> Changed;

  // How much of the whole is seen: 0 to 1.
  float Length() const { return length; }
  void SetLength(float newLength);

  void OnCreated() override;

 protected:
  void OnMoved(float place) override { SetValue(place); }

 private:
  float value = 1;
  float length = 0.2f;

  friend FIELDS_OF(ScrollBar, TrackControl, IsVertical, value, length, Changed)
};

}  // namespace engine
