#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// For animations at whose end the object goes.
class AnimationOnKill : public Component {
 public:
  void Kill();
  static void Describe(Type<AnimationOnKill>& type);

 private:
  friend FIELDS_OF(AnimationOnKill, Component)
};

}  // namespace client
