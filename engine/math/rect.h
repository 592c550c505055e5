// A rectangle that lies straight (screens, sprites, UI rectangles), and a box that does in the
// world.
#pragma once

#include "engine/math/vector.h"

namespace engine {

struct Rect {
  Vector2 Min;  // bottom left
  Vector2 Size;

  constexpr bool operator==(const Rect&) const = default;
  constexpr Vector2 Max() const { return Min + Size; }
  constexpr Vector2 Center() const { return Min + Size * 0.5f; }
  // The left and lower edges belong to it, the right and upper ones to its neighbours.
  constexpr bool Contains(Vector2 p) const {
    return p.X >= Min.X && p.Y >= Min.Y && p.X < Min.X + Size.X && p.Y < Min.Y + Size.Y;
  }
};

// Distances from the four edges inwards: padding, insets of a mask, borders of a nine-sliced
// sprite.
struct Insets {
  float Left = 0;
  float Right = 0;
  float Top = 0;
  float Bottom = 0;

  constexpr bool operator==(const Insets&) const = default;
};

constexpr Rect Inset(Rect rect, const Insets& by) {
  return {rect.Min + Vector2{by.Left, by.Bottom},
          rect.Size - Vector2{by.Left + by.Right, by.Bottom + by.Top}};
}

// What lies in both; without a common part its size is 0.
constexpr Rect Intersection(Rect a, Rect b) {
  const Vector2 min{std::max(a.Min.X, b.Min.X), std::max(a.Min.Y, b.Min.Y)};
  const Vector2 max{std::min(a.Max().X, b.Max().X), std::min(a.Max().Y, b.Max().Y)};
  return {min, {std::max(0.0f, max.X - min.X), std::max(0.0f, max.Y - min.Y)}};
}

struct Bounds {
  Vector3 Min;
  Vector3 Max;

  constexpr bool operator==(const Bounds&) const = default;
  constexpr Vector3 Center() const { return (Min + Max) * 0.5f; }
  constexpr Vector3 Size() const { return Max - Min; }

  constexpr void Enclose(Vector3 p) {
    Min = {std::min(Min.X, p.X), std::min(Min.Y, p.Y), std::min(Min.Z, p.Z)};
    Max = {std::max(Max.X, p.X), std::max(Max.Y, p.Y), std::max(Max.Z, p.Z)};
  }
  constexpr void Enclose(const Bounds& other) {
    Enclose(other.Min);
    Enclose(other.Max);
  }
};

}  // namespace engine
