#pragma once

#include <vector>

#include "client/names.h"
#include "engine/draw/renderer.h"
#include "engine/math/vector.h"

namespace client {

// Lets the pictures on its object's surfaces run through.
class TextureScroller : public Component {
 public:
  std::vector<int32_t> MaterialIndices;  // of the renderer's materials
  Vector2 Speed;                         // pictures in a second
  bool Active = false;

  void OnCreated() override;
  void Update() override;

 private:
  Ref<Renderer> renderer;

  friend FIELDS_OF(TextureScroller, Component, MaterialIndices, Speed, Active)
};

}  // namespace client
