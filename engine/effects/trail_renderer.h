// A line through where its object has been: comets, swipes.
//
//   {"class": "TrailRenderer", "Seconds": 0.3, "Width": 0.4, "WidthAlong": [[0, 1], [1, 0]],
//    "ColorAlong": [[0, "#FFFFFFC0"], [1, "#FFFFFF00"]]}
//
// It begins at the object. Both curves go from there back to its end.
#pragma once

#include "engine/effects/line_renderer.h"

namespace engine {

class TrailRenderer : public LineRenderer {
 public:
  float Seconds = 0.4f;    // after which the object's way is forgotten
  bool IsEmitting = true;  // while false, it only fades

  // Forgets the way, for one that jumps to another place.
  void Clear();
  // Lets time pass for this one; each frame does it.
  void Advance(float seconds);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  std::vector<float> ages;  // of the points

  friend FIELDS_OF(TrailRenderer, LineRenderer, Seconds, IsEmitting)
};

}  // namespace engine
