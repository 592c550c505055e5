/*
 * Works out the rectangles of scene objects from those of their parents. A setter stores its value
 * and lets place() derive size and position, and changes go down the tree through onParentRect().
 * Size hooks wait in one shared list until the outermost place() has finished its branch.
 */
#include "engine/scene/ui_object.h"

#include <vector>

#include "engine/scene/world.h"

namespace engine {
namespace {

// Rectangles whose size has changed, to be told once all sizes below them are right again.
std::vector<UiObject*> resized;
bool isPlacing = false;

}  // namespace

UiObject& UiObject::New(std::string name, SceneObject* parent) {
  auto* object = new UiObject;
  object->Name = std::move(name);
  World::Place(*object, parent);
  return *object;
}

UiObject* UiObject::ParentRect() const { return dynamic_cast<UiObject*>(Parent()); }

Vector2 UiObject::anchorPoint() const {
  const UiObject* above = ParentRect();
  if (!above) return {};
  // Measured from the parent's pivot, the origin of its space. In a parent 200 wide with pivot
  // 0.5, both anchors at 0 give 200 * (0 - 0.5) = -100, the left edge.
  return above->size * (anchorLow + (anchorHigh - anchorLow) * pivot - above->pivot);
}

void UiObject::copyRectangle(const UiObject& from) {
  anchorLow = from.anchorLow;
  anchorHigh = from.anchorHigh;
  pivot = from.pivot;
  anchoredPosition = from.anchoredPosition;
  sizeDelta = from.sizeDelta;
  size = from.size;
}

void UiObject::onPlaced() { anchoredPosition = position.XY() - anchorPoint(); }
void UiObject::onParentRect() { place(false); }

void UiObject::place(bool pivotChanged) {
  const UiObject* above = ParentRect();
  const Vector2 newSize = (above ? above->size * (anchorHigh - anchorLow) : Vector2()) + sizeDelta;
  const bool sizeChanged = newSize != size;
  size = newSize;
  const Vector2 newPosition = anchorPoint() + anchoredPosition;
  if (newPosition != position.XY()) {
    position = {newPosition, position.Z};
    markMoved();
  }
  // The rectangles of children depend on this size and pivot, not on the position, so a mere move
  // ends here.
  if (!sizeChanged && !pivotChanged) return;

  const bool isFirst = !std::exchange(isPlacing, true);
  // A hook below may resize something, and that call is outermost again: it tells only what it
  // added from here on and leaves earlier entries alone.
  const size_t begin = resized.size();
  if (sizeChanged) resized.push_back(this);
  for (SceneObject* child : children.Peek()) child->onParentRect();
  if (!isFirst) return;
  isPlacing = false;
  for (size_t i = begin; i < resized.size(); ++i)
    World::notify(resized[i], "OnSizeChanged", &Component::OnSizeChanged);
  resized.resize(begin);
}

void UiObject::SetAnchors(Vector2 low, Vector2 high) {
  anchorLow = low;
  anchorHigh = high;
  place(false);
}

void UiObject::SetPivot(Vector2 newPivot) {
  if (newPivot == pivot) return;
  pivot = newPivot;
  place(true);
}

void UiObject::SetAnchoredPosition(Vector2 newPosition) {
  anchoredPosition = newPosition;
  place(false);
}

void UiObject::SetSizeDelta(Vector2 delta) {
  sizeDelta = delta;
  place(false);
}

// With size 100 and delta -40, a new size of 120 makes the delta -20: the 140 that the anchors
// give stays.
void UiObject::SetSize(Vector2 newSize) { SetSizeDelta(sizeDelta + newSize - size); }

void UiObject::SetSize(int axis, float length) {
  Vector2 newSize = size;
  newSize[axis] = length;
  SetSize(newSize);
}

void UiObject::Stretch() {
  // Set directly, so that placing happens once, in SetAnchors().
  anchoredPosition = sizeDelta = {};
  SetAnchors({0, 0}, {1, 1});
}

}  // namespace engine
