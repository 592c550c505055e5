// Passes every touch on as events.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"
#include "engine/ui/input.h"

namespace client {

class InputTouchListener : public Component {
 public:
  Event<int, Vector2> OnTouchStart;  // finger, position
  Event<int, Vector2> OnTouchUpdate;
  Event<int, Vector2> OnTouchEnd;

  void Update() override;

 private:
  friend FIELDS_OF(InputTouchListener, Component)
};

}  // namespace client
