/*
 * The part that groups have in common: finding the children that take part, and putting a child at
 * a distance from the group's upper left corner.
 */
#include "engine/ui/layout_group.h"

#include "engine/scene/type.h"

namespace engine {
namespace {

bool TakesPart(const UiObject& child) {
  if (!child.IsActiveInTree()) return false;
  for (Component* component : child.Components())
    if (const auto* ignorer = dynamic_cast<ILayoutIgnorer*>(component))
      if (component->IsRunning() && ignorer->IgnoresLayout()) return false;
  return true;
}

}  // namespace

REGISTER_TYPE(LayoutGroup)

void LayoutGroup::Measure(int axis) {
  // The children are found in the width round and kept for the height round, so both work on the
  // same list.
  if (axis != 0) return;
  inLayout.clear();
  for (SceneObject* child : Object().Children())
    if (auto* rectangle = dynamic_cast<UiObject*>(child); rectangle && TakesPart(*rectangle))
      inLayout.push_back(rectangle);
}

void LayoutGroup::PlaceChild(UiObject& child, int axis, float position) {
  PlaceChild(child, axis, position, child.Size()[axis]);
}

void LayoutGroup::PlaceChild(UiObject& child, int axis, float position, float size) {
  // Held at the upper left corner, so that it stays there when the group is resized.
  const float corner = axis == 0 ? 0.0f : 1.0f;
  Vector2 low = child.AnchorLow();
  Vector2 high = child.AnchorHigh();
  if (low[axis] != corner || high[axis] != corner) {
    low[axis] = high[axis] = corner;
    child.SetAnchors(low, high);
  }
  Vector2 delta = child.SizeDelta();
  delta[axis] = size;
  // Setters are called only for a real difference, so a child that already stands right is left
  // untouched.
  if (delta != child.SizeDelta()) child.SetSizeDelta(delta);
  const float pivot = child.Pivot()[axis];
  Vector2 place = child.AnchoredPosition();
  // Anchored positions grow upwards, hence the minus signs. A child 20 down, 100 high and with its
  // pivot at 0.75 gets -20 - 100 * 0.25 = -45.
  place[axis] = axis == 0 ? position + size * pivot : -position - size * (1 - pivot);
  if (place != child.AnchoredPosition()) child.SetAnchoredPosition(place);
}

}  // namespace engine
