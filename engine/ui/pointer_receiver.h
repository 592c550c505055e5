// Switched off, it keeps the pointer from everything on its object and below, nested canvases
// included. A canvas without one takes the pointer.
#pragma once

#include "engine/scene/component.h"

namespace engine {

class PointerReceiver : public Component {
 private:
  friend FIELDS_OF(PointerReceiver, Component)
};

}  // namespace engine
