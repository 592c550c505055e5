#pragma once

#include "client/names.h"
#include "engine/scene/ui_object.h"

namespace client {

// The plate that slides under the selected tab.
class SlidingBackground : public Component {
 public:
  float Duration = 0.3f;
  void SlideTo(Vector2 targetSize, Vector3 position, bool instant);

 private:
  friend FIELDS_OF(SlidingBackground, Component, Duration)
};

}  // namespace client
