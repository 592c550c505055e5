// A place that the player touches to aim. It needs a HitArea on its object; deactivate the object to
// switch it off. A finger that was there first, because its owner couldn't wait, presses it too.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"

namespace client {

class HitZone : public Component {
 public:
  Event<> MouseDownCallback;
  Event<> MouseUpCallback;

  void OnCreated() override;
  void Update() override;

 private:
  bool isMouseDown = false;  // it was pressed at least once

  friend FIELDS_OF(HitZone, Component)
};

}  // namespace client
