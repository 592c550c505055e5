#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"

namespace client {

// A call in each frame for code that is no component.
class UpdateDispatcher : public Component {
 public:
  Event<> OnUpdate;

  void Update() override { OnUpdate.Raise(); }

 private:
  friend FIELDS_OF(UpdateDispatcher, Component)
};

}  // namespace client
