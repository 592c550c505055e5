/*
 * Collects the active rectangles of a tree when it starts, and in the next update sets the height
 * by the lowest edge among them.
 */
#include "client/core/behaviours/resize_height_by_children.h"

#include <algorithm>

#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"

namespace client {

REGISTER_TYPE(ResizeHeightByChildren)

namespace {

void Collect(SceneObject& object, std::vector<Ref<UiObject>>& found) {
  // An inactive object is left out with all below it, even if it is shown later.
  if (!object.IsActiveInTree()) return;
  if (auto* rectangle = dynamic_cast<UiObject*>(&object)) found.emplace_back(rectangle);
  for (SceneObject* child : object.Children()) Collect(*child, found);
}

}  // namespace

void ResizeHeightByChildren::OnStarted() {
  if (Scrollbar) Scrollbar->SetValue(1);
  childTransforms.clear();
  Collect(Object(), childTransforms);
}

void ResizeHeightByChildren::Update() {
  if (isInitialized) return;
  isInitialized = true;
  ResizeByChildren();
}

void ResizeHeightByChildren::ResizeByChildren() {
  float bottom = 0;
  // Its own rectangle counts too: at position 0 and 800 high it gives -800, so the height doesn't
  // shrink.
  for (const Ref<UiObject>& child : childTransforms)
    if (child) bottom = std::min(bottom, child->Position().Y - child->Size().Y);
  UiObject& rectangle = Rect();
  rectangle.SetSize(1, std::max(rectangle.ParentRect()->Size().Y, -bottom));
}

}  // namespace client
