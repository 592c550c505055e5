// An authored curve through points, and a gradient of colours.
#pragma once

#include <vector>

#include "engine/math/color.h"

namespace engine {

struct CurveKey {
  float Time = 0;
  float Value = 0;
  float In = 0;  // slope on the way in, and on the way out
  float Out = 0;

  constexpr bool operator==(const CurveKey&) const = default;
};

struct Curve {
  std::vector<CurveKey> Keys;  // by time

  // Through the points, without corners, and not beyond a point that is higher or lower than its
  // neighbours.
  static Curve Smooth(const std::vector<Vector2>& points);
  // Through the points, straight.
  static Curve Straight(const std::vector<Vector2>& points);

  // Before the first and after the last key it keeps their value. An empty curve is 0 everywhere.
  float At(float time) const;
  float Length() const { return Keys.empty() ? 0 : Keys.back().Time; }

  bool operator==(const Curve&) const = default;
};

struct GradientKey {
  float Time = 0;
  engine::Color Color;

  constexpr bool operator==(const GradientKey&) const = default;
};

struct Gradient {
  std::vector<GradientKey> Keys;  // by time, from 0 to 1

  // Before the first and after the last key it keeps their colour. An empty gradient is white.
  Color At(float time) const;

  bool operator==(const Gradient&) const = default;
};

}  // namespace engine
