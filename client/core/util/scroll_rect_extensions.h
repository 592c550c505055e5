#pragma once

#include "client/names.h"
#include "engine/ui/scroll_view.h"

namespace client {

// Moves a scroll view's content at once.
struct ScrollRectExtensions {
  // Up or down, until this point of the world is half the view's height away from its origin.
  static void ScrollTo(ScrollView& scrollView, Vector2 target);
  // Until the child stands at the view's origin, in the directions in which the view scrolls.
  static void ScrollTo(ScrollView& scrollView, SceneObject& child);
};

}  // namespace client
