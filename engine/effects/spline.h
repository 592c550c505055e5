// A smooth way through points, for things that fly along it.
//
//   {"name": "Arc", "components": [{"class": "Spline"}], "children": [
//     {"name": "Start", "components": [{"class": "SplinePoint", "Out": [0, 3]}]},
//     {"name": "End", "position": [4, 0], "components": [{"class": "SplinePoint", "In": [0, 2]}]}]}
//
//   arc->Points().back()->Object().SetWorldPosition(target);       // the way follows at once
//   ball.SetWorldPosition(arc->PositionAt(0.5f));                  // half of its length
//
// Its points are the children that have a SplinePoint, in order.
#pragma once

#include <vector>

#include "engine/math/quaternion.h"
#include "engine/scene/component.h"

namespace engine {

// Where the way is headed as it comes in and goes out, in the point's own space: it leaves towards
// Out, and arrives from In. Without both it goes through smoothly, as its neighbours lie.
class SplinePoint : public Component {
 public:
  Vector3 In;
  Vector3 Out;

 private:
  friend FIELDS_OF(SplinePoint, Component, In, Out)
};

class Spline : public Component {
 public:
  // At least one. An Error if there is none.
  std::vector<SplinePoint*> Points() const;

  // In the world.
  float Length() const;
  // From 0, its beginning, to 1, evenly by length. Beyond them it stays at the end.
  Vector3 PositionAt(float t) const;
  // As seen in the space of its own object: forward leads along the way. Up faces the viewer, so
  // that what flies on a flat way never rolls over.
  Quaternion RotationAt(float t) const;

 private:
  struct Knot {
    Vector3 Place, In, Out;
    bool operator==(const Knot&) const = default;
  };
  struct Spot {
    Vector3 Place, Direction;
  };
  void update() const;
  Spot at(float t) const;
  Spot onSegment(size_t segment, float t) const;

  // What the last question found, and how far it is from the beginning to each of many steps.
  mutable std::vector<Knot> knots;
  mutable std::vector<Knot> found;
  mutable std::vector<float> distances;

  friend FIELDS_OF(Spline, Component)
};

}  // namespace engine
