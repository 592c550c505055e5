#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// On the game's camera, which it shakes.
class CameraShake : public Component {
  friend FIELDS_OF(CameraShake, Component)
};

}  // namespace client
