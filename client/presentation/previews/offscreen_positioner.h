// Hands out places so far apart that no camera sees two of them.
#pragma once

#include <string>

#include "client/names.h"
#include "engine/scene/scene_object.h"

namespace client {

class OffscreenPositioner {
 public:
  static constexpr float SizeStep = 2000;

  explicit OffscreenPositioner(SceneObject& rootObject) : root(rootObject) {}

  // A new object, at the next place.
  SceneObject& GetLocalRoot() {
    SceneObject& local = SceneObject::New("localRoot_" + std::to_string(creationIndex++), root);
    local.SetWorldPosition({static_cast<float>(creationIndex) * SizeStep, 0});
    return local;
  }

 private:
  int creationIndex = 0;
  Ref<SceneObject> root;
};

}  // namespace client
