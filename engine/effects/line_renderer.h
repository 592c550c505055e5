// A band through points that always faces the camera: beams, aiming lines.
//
//   {"class": "LineRenderer", "Points": [[0, 0], [2, 1]], "TakesAlong": true, "Width": 0.2,
//    "WidthAlong": [[0, 1], [1, 0]], "Materials": [{"Shader": "laser"}]}
//
//   beam->Points = {gun, target};
//
// Corners are rounded. A picture or shader finds how far along the line it is in uv.x, from 0 to 1,
// and in uv.y how far across.
#pragma once

#include "engine/draw/renderer.h"
#include "engine/math/curve.h"

namespace engine {

class LineRenderer : public Renderer {
 public:
  std::vector<Vector3> Points;  // in the world
  bool TakesAlong = false;      // they are in the space of its object instead
  float Width = 0.1f;
  Curve WidthAlong;     // multiplied with it, from the first point (0) to the last one (1)
  Gradient ColorAlong;  // the same for the colour

  engine::Color Color() const { return color; }
  void SetColor(engine::Color newColor) { color = newColor; }

  Bounds WorldBounds() const override;
  void Draw(const Camera& camera, DrawList& list) override;

 private:
  engine::Color color;
  std::vector<Vector3> way;
  Mesh shape;

  friend FIELDS_OF(LineRenderer, Renderer, Points, TakesAlong, Width, WidthAlong, ColorAlong, color)
};

}  // namespace engine
