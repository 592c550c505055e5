/*
 * Both ways measure the content and the goal in the view's own coordinates and write the
 * difference to the content's anchored position, so for a goal inside the content it doesn't
 * matter how far it has scrolled already.
 */
#include "client/core/util/scroll_rect_extensions.h"

#include "engine/ui/canvas.h"

namespace client {

void ScrollRectExtensions::ScrollTo(ScrollView& scrollView, Vector2 target) {
  const UiObject& view = scrollView.Rect();
  UiObject& content = *scrollView.Content;
  const float from = view.FromWorld(content.WorldPosition()).Y;
  const float to = view.FromWorld(target).Y;
  // A content at 600 and a target at 0 in a view 400 high give 600 - 0 - 200 = 400.
  content.SetAnchoredPosition({content.AnchoredPosition().X, from - to - view.Size().Y / 2});
}

void ScrollRectExtensions::ScrollTo(ScrollView& scrollView, SceneObject& child) {
  UpdateCanvases();
  const UiObject& view = scrollView.Rect();
  Vector2 place = view.FromWorld(scrollView.Content->WorldPosition()).XY();
  const Vector2 way = view.FromWorld(child.WorldPosition()).XY();
  if (scrollView.IsHorizontal) place.X -= way.X;
  if (scrollView.IsVertical) place.Y -= way.Y;
  scrollView.Content->SetAnchoredPosition(place);
}

}  // namespace client
