// How objects learn what the pointer does to them: components implement one or more of these.
//
//   class Bell : public Component, public IPointerClickHandler {
//    public:
//     void OnPointerClick(const PointerEvent&) override { Ring(); }
//   };
//
// - Each kind goes to the nearest object, from the one under the pointer upwards, that handles it;
//   see hit.h for what is under the pointer.
// - There is one pointer: the first finger, or the mouse with its left button.
// - Down; then, beyond a small distance, a drag begins; then up, click, and the drag ends, in this
//   order. A click needs down and up on the same object.
// - When another object takes the drag (a list behind a button), the pressed one gets its "up" at
//   once, marked as dragging, and no click.
#pragma once

#include "base/fields.h"
#include "engine/math/vector.h"

namespace engine {

class SceneObject;

struct PointerEvent {
  Vector2 Position;       // on the screen, in pixels
  Vector2 PressPosition;  // where it went down
  Vector2 Wheel;          // steps of the mouse's wheel
  bool IsDragging = false;
};

// The up goes to the one that got the down.
class IPointerPressHandler {
 public:
  virtual ~IPointerPressHandler() = default;
  virtual void OnPointerDown(const PointerEvent& event) = 0;
  virtual void OnPointerUp(const PointerEvent& event) = 0;
};

class IPointerClickHandler {
 public:
  virtual ~IPointerClickHandler() = default;
  virtual void OnPointerClick(const PointerEvent& event) = 0;
};

class IPointerDragHandler {
 public:
  virtual ~IPointerDragHandler() = default;
  // The pointer went down, and would drag this if it moved.
  virtual void OnBeforeDrag(const PointerEvent&) {}
  virtual void OnBeginDrag(const PointerEvent& event) = 0;
  virtual void OnDrag(const PointerEvent& event) = 0;
  virtual void OnEndDrag(const PointerEvent& event) = 0;
};

// A finger is over something only while it is down.
class IPointerHoverHandler {
 public:
  virtual ~IPointerHoverHandler() = default;
  virtual void OnPointerEnter(const PointerEvent& event) = 0;
  virtual void OnPointerExit(const PointerEvent& event) = 0;
};

class IPointerWheelHandler {
 public:
  virtual ~IPointerWheelHandler() = default;
  virtual void OnPointerWheel(const PointerEvent& event) = 0;
};

// The same kinds by name, for data.
enum class PointerKind {
  PointerEnter,
  PointerExit,
  PointerDown,
  PointerUp,
  PointerClick,
  BeginDrag,
  Drag,
  EndDrag,
};
ENUM_NAMES(PointerKind, PointerEnter, PointerExit, PointerDown, PointerUp, PointerClick, BeginDrag,
           Drag, EndDrag)

// Pointer events as a whole. The calls are counted, since the next owner of the switch may come
// before the last one goes: events are on unless there were more calls to switch them off than on.
// Switching them off ends a press without a click.
class PointerEvents {
 public:
  static void SwitchOff();
  static void SwitchOn();
  static bool AreOn();
  // A click at this place of the screen without a pointer, as by a key.
  static void Click(SceneObject& object, Vector2 place);
};

}  // namespace engine
