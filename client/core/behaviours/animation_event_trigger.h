#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"

namespace client {

// For animations that want to call what a template wires up.
class AnimationEventTrigger : public Component {
 public:
  engine::Event<> Event;

  void TriggerEvent() { Event.Raise(); }
  static void Describe(Type<AnimationEventTrigger>& type);

 private:
  friend FIELDS_OF(AnimationEventTrigger, Component, Event)
};

}  // namespace client
