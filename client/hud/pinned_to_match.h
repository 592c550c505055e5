#pragma once

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

// For controls on the display's canvas that belong beside something of the match: it keeps them there,
// and as large as that is seen, on screens of all shapes.
class PinnedToMatch : public Component {
 public:
  Ref<SceneObject> Place;      // in the match
  float UnitsPerBubble = 100;  // that a bubble is wide, where it is shown at its own size

  void AfterUpdate() override;

 private:
  friend FIELDS_OF(PinnedToMatch, Component, Place, UnitsPerBubble)
};

}  // namespace client
