// A letter as a picture of distances: each pixel says how far it lies within the outline. Such a
// picture stays sharp at any size, and gives outlines and soft shadows for nothing.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/math/vector.h"

namespace engine {

struct Line {
  Vector2 From;
  Vector2 To;
};

// How far around the outline distances are told, in pixels. A picture needs that much room.
inline constexpr int DistanceReach = 8;

// Writes width by height bytes, rows from the bottom, `stride` apart. The outline is closed lines
// in pixels; it is filled where it winds around a point. 128 lies on it.
void DrawDistances(std::vector<Line> outline, int width, int height, uint8_t* pixels, int stride);

}  // namespace engine
