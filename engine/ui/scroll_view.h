// A window onto something larger, which the player moves under it with a finger or the wheel.
//
//   {"class": "ScrollView", "Content": "Window/Rows", "Window": "Window"}
//
// - The content is a child of the window. Beyond its ends it gives way reluctantly, and springs
//   back.
// - Whoever moves the content (by its anchored position) may do so at any time.
// - What sticks out is hidden by a RectMask on the window.
#pragma once

#include "engine/scene/event.h"
#include "engine/scene/ui_object.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/scroll_bar.h"

namespace engine {

class ScrollView : public Component, public IPointerDragHandler, public IPointerWheelHandler {
 public:
  Ref<UiObject> Content;
  Ref<UiObject> Window;  // none: its own rectangle
  bool IsHorizontal = false;
  bool IsVertical = true;
  bool HasInertia = true;
  bool IsLimited = true;  // else the content may be left anywhere
  Ref<ScrollBar> HorizontalBar;
  Ref<ScrollBar> VerticalBar;

  // Which part is seen: 0 is the left end and the bottom, 1 the right end and the top. Content that
  // fits into the window stands at the left and the top.
  Vector2 NormalizedPosition() const;
  void SetNormalizedPosition(Vector2 position);
  // Ends the movement that a swipe has left.
  void Stop() { velocity = {}; }
  // With the new position, once a frame, after everything has moved.
  Event<Vector2> Scrolled;

  UiObject& WindowRect() const { return Window ? *Window : Rect(); }

  void OnCreated() override;
  void AfterUpdate() override;
  void OnDisabled() override;
  void OnBeforeDrag(const PointerEvent&) override { Stop(); }
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override { isDragged = false; }
  void OnPointerWheel(const PointerEvent& event) override;

 private:
  bool moves(int axis) const { return axis == 0 ? IsHorizontal : IsVertical; }
  engine::Rect contentInWindow() const;
  Vector2 wayBack() const;
  void moveBy(Vector2 way) { Content->SetAnchoredPosition(Content->AnchoredPosition() + way); }
  void glide(float seconds);
  void showBars();

  bool isDragged = false;
  Vector2 dragStart;     // of the pointer, in the window
  Vector2 contentStart;  // its anchored position
  Vector2 velocity;      // units in a second
  Vector2 lastPlace;
  Vector2 lastPosition{-1, -1};

  friend FIELDS_OF(ScrollView, Component, Content, Window, IsHorizontal, IsVertical, HasInertia,
                   IsLimited, HorizontalBar, VerticalBar, Scrolled)
};

}  // namespace engine
