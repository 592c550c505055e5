#pragma once

#include "client/names.h"
#include "engine/math/quaternion.h"
#include "engine/scene/component.h"

namespace client {

// Keeps the object turned in the world as it was at first, whatever its parents do.
class LockRotation : public Component {
 public:
  void OnCreated() override;
  void AfterUpdate() override;  // when parents have moved, by tweens too

 private:
  Quaternion rotation;

  friend FIELDS_OF(LockRotation, Component)
};

}  // namespace client
