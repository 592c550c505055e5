// Meshes composed of simple shapes, so that toys and figures need no modelling program.
//
//   assets/models/mushroom.json:
//   [
//     {"class": "Lathe", "Profile": [[0, 0], [0.2, 0], [0.15, 0.5]], "Color": "#FFF3DC"},
//     {"class": "Sphere", "Radius": 0.5, "Scale": [1, 0.6, 1], "Position": [0, 0.5], "Part": 1}
//   ]
//
// It is loaded as a Mesh. What is given to a shape's part takes the material of that number.
#pragma once

#include "base/class_registry.h"
#include "engine/draw/mesh.h"
#include "engine/math/quaternion.h"

namespace engine {

class Shape : public base::Registered {
 public:
  Vector3 Position;
  Quaternion Angles;
  Vector3 Scale = One;
  engine::Color Color;
  int Part = 0;

  // Around the origin. Normals are of length 1; texture points go around it from 0 to 1, and up.
  virtual void Build(Mesh& mesh) const = 0;
};
FIELDS(Shape, Position, Angles, Scale, Color, Part)

class Sphere : public Shape {
 public:
  float Radius = 0.5f;
  void Build(Mesh& mesh) const override;
};
FIELDS_OF(Sphere, Shape, Radius)

// Upright, with round ends: Height is from tip to tip.
class Capsule : public Shape {
 public:
  float Radius = 0.25f;
  float Height = 1;
  void Build(Mesh& mesh) const override;
};
FIELDS_OF(Capsule, Shape, Radius, Height)

class RoundedBox : public Shape {
 public:
  Vector3 Size = One;
  float Rounding = 0.1f;  // the radius of its edges
  void Build(Mesh& mesh) const override;
};
FIELDS_OF(RoundedBox, Shape, Size, Rounding)

// A profile turned around the vertical axis: each point is a radius and a height, from the bottom
// up.
class Lathe : public Shape {
 public:
  std::vector<Vector2> Profile;
  bool IsSmooth = true;  // goes round the points instead of showing them as edges
  void Build(Mesh& mesh) const override;
};
FIELDS_OF(Lathe, Shape, Profile, IsSmooth)

// A band through points, as wide as `Width` says along its way, with a thickness and round edges.
class Ribbon : public Shape {
 public:
  std::vector<Vector3> Points;
  float Width = 0.2f;
  float Thickness = 0.05f;
  void Build(Mesh& mesh) const override;
};
FIELDS_OF(Ribbon, Shape, Points, Width, Thickness)

Mesh Compose(const std::vector<std::shared_ptr<Shape>>& shapes);

}  // namespace engine
