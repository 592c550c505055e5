// A scene object with a rectangle: its place and size follow from its parent's. The rectangle is no
// part of its own, it is how the object is placed, so tweens and references mean the object.
//
//   UiObject& row = UiObject::New("Row", &list);
//   row.SetAnchors({0, 1}, {1, 1});           // along the upper edge, as wide as the list
//   row.SetPivot({0.5f, 1});
//   row.SetSizeDelta({-40, 120});             // 40 less than that, 120 high
//
// - size = parent's size × (high − low anchor) + size delta
// - anchored position = from the anchors' pivot point to the object's. It and Position() are one
//   state seen in two ways: writing either changes the other.
// - Sizes are always those of this moment: nothing waits for a layout pass.
#pragma once

#include "engine/math/rect.h"
#include "engine/scene/scene_object.h"

namespace engine {

class UiObject : public SceneObject {
 public:
  static UiObject& New(std::string name, SceneObject* parent = nullptr);

  // Fractions of the parent's rectangle, from its lower left corner.
  Vector2 AnchorLow() const { return anchorLow; }
  Vector2 AnchorHigh() const { return anchorHigh; }
  // The point of its own rectangle (as a fraction) that is placed, and about which it turns.
  Vector2 Pivot() const { return pivot; }
  Vector2 AnchoredPosition() const { return anchoredPosition; }
  Vector2 SizeDelta() const { return sizeDelta; }

  // These two keep anchored position and size delta.
  void SetAnchors(Vector2 low, Vector2 high);
  void SetPivot(Vector2 pivot);
  void SetAnchoredPosition(Vector2 position);
  void SetSizeDelta(Vector2 delta);

  Vector2 Size() const { return size; }
  // Through the size delta, under the anchors that it has. Axis 0 is the width, 1 the height.
  void SetSize(Vector2 size);
  void SetSize(int axis, float length);

  // Its rectangle in its own space, whose origin is the pivot.
  engine::Rect Rect() const { return {-pivot * size, size}; }
  // None where the parent has no rectangle.
  UiObject* ParentRect() const;

  // Over the whole parent.
  void Stretch();

 private:
  friend class World;
  UiObject() = default;

  void copyRectangle(const UiObject& from);
  void onPlaced() override;
  void onParentRect() override;
  Vector2 anchorPoint() const;
  void place(bool pivotChanged);

  Vector2 anchorLow{0.5f, 0.5f};
  Vector2 anchorHigh{0.5f, 0.5f};
  Vector2 pivot{0.5f, 0.5f};
  Vector2 anchoredPosition;
  Vector2 sizeDelta{100, 100};
  Vector2 size{100, 100};
};

}  // namespace engine
