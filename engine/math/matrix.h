// A 4 by 4 matrix, columns first, as OpenGL takes it.
#pragma once

#include <array>

#include "engine/math/quaternion.h"

namespace engine {

struct Matrix {
  std::array<float, 16> M = {1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  constexpr bool operator==(const Matrix&) const = default;

  // Scale, then rotation, then position.
  static Matrix Place(Vector3 position, Quaternion rotation, Vector3 scale);
  // What a camera at the origin that looks forward sees, as clip coordinates: the vertical angle of
  // its view, or half the height that it shows.
  static Matrix Perspective(float degrees, float aspect, float near, float far);
  static Matrix Orthographic(float halfHeight, float aspect, float near, float far);

  // b first, then a.
  friend Matrix operator*(const Matrix& a, const Matrix& b);

  Vector3 Point(Vector3 p) const {
    return {M[0] * p.X + M[4] * p.Y + M[8] * p.Z + M[12],
            M[1] * p.X + M[5] * p.Y + M[9] * p.Z + M[13],
            M[2] * p.X + M[6] * p.Y + M[10] * p.Z + M[14]};
  }
  Vector3 Direction(Vector3 d) const {
    return {M[0] * d.X + M[4] * d.Y + M[8] * d.Z, M[1] * d.X + M[5] * d.Y + M[9] * d.Z,
            M[2] * d.X + M[6] * d.Y + M[10] * d.Z};
  }
  // Of a point through a projection: divided by its depth.
  Vector3 Project(Vector3 p) const {
    const float w = M[3] * p.X + M[7] * p.Y + M[11] * p.Z + M[15];
    return Point(p) / w;
  }

  // A matrix that flattens something (a scale of 0) has none, and gives zeros.
  Matrix Inverse() const;
};

}  // namespace engine
