// Draws a DrawList with as few calls as it can: neighbours that are drawn alike go together.
#pragma once

#include "engine/draw/renderer.h"

namespace engine {

struct View {
  Matrix World;  // into the camera's own space
  Matrix Projection;
  Vector2 Size;  // of what is drawn on, in pixels
};

void Paint(const DrawList& list, const View& view);

// What the last frame has cost.
struct DrawFigures {
  int Calls = 0;
  int Triangles = 0;
  static DrawFigures Last;
};
inline DrawFigures DrawFigures::Last;

}  // namespace engine
