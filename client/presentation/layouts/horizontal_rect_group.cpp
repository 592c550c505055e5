/*
 * Lays the children in a row on each update and sets its own width from the room they take up. The
 * list is renewed when the children change and leaves out those that aren't UiObjects.
 */
#include "client/presentation/layouts/horizontal_rect_group.h"

#include "client/presentation/layouts/layout_controller.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(HorizontalRectGroup)

void HorizontalRectGroup::OnChildrenChanged() {
  children.clear();
  for (SceneObject* child : Object().Children())
    if (auto* rectangle = dynamic_cast<UiObject*>(child)) children.emplace_back(rectangle);
}

void HorizontalRectGroup::Update() {
  const float start = -Spacing * static_cast<float>(children.size()) - 0.4f * Spacing;
  float x = start;
  for (const Ref<UiObject>& child : children) {
    if (!child) continue;  // until the change is told
    // Half of a child's room, added before and after it. With a spacing of 50 and scales of 1 and
    // 0.5 the row starts at -120, and the children stand at -70 and 5.
    const float room = Spacing * child->Scale().X;
    x += room;
    child->SetAnchoredPosition({x, 0});
    x += room;
  }
  const float width = ParentSize(*this).X - 3 * Spacing + (x - start) + Spacing;
  Rect().SetSizeDelta({width, Rect().SizeDelta().Y});
}

}  // namespace client
