/*
 * Turns the phases of the current touches into start, update and end events; a finger that rests
 * raises none.
 */
#include "client/core/dev/input_touch_listener.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(InputTouchListener)

void InputTouchListener::Update() {
  for (const Touch& touch : Input::Touches()) switch (touch.Phase) {
      case TouchPhase::Began:
        OnTouchStart.Raise(touch.Finger, touch.Position);
        break;
      case TouchPhase::Moved:
        OnTouchUpdate.Raise(touch.Finger, touch.Position);
        break;
      case TouchPhase::Stationary:
        break;
      case TouchPhase::Ended:
      // A cancelled touch ends like a lifted one, so listeners needn't tell the two apart.
      case TouchPhase::Cancelled:
        OnTouchEnd.Raise(touch.Finger, touch.Position);
        break;
    }
}

}  // namespace client
