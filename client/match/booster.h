// A booster's character, wherever it is shown.
#pragma once

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

class Booster : public Component {
 public:
  Ref<SceneObject> Floor;  // under its feet

 private:
  friend FIELDS_OF(Booster, Component, Floor)
};

}  // namespace client
