// The screen: what the window, or a run without one, offers to draw on. In pixels, from the lower
// left corner.
#pragma once

#include "engine/math/rect.h"
#include "engine/scene/event.h"

namespace engine {

class Screen {
 public:
  static Vector2 Size();
  // The part that no notch, rounded corner or system bar covers.
  static Rect SafeArea();

  // For the window, scripts and tests. Until then it is 1080 by 1920, all of it safe.
  static void Set(Vector2 size, Rect safeArea);
  static void Set(Vector2 size) { Set(size, {{}, size}); }
  static inline Event<> Changed;
};

}  // namespace engine
