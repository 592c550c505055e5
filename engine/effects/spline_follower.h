// Carries its object along a spline: to a part of its length, or a distance.
//
//   {"class": "SplineFollower", "Spline": "../Arc", "Turns": true}
//
//   Animate(*follower, &SplineFollower::Position, &SplineFollower::SetPosition, 1, 0.6f);
#pragma once

#include "engine/effects/spline.h"

namespace engine {

class SplineFollower : public Component {
 public:
  Ref<engine::Spline> Spline;
  bool Turns = false;  // also as the spline turns

  // From 0, the beginning, to 1.
  float Position() const { return position; }
  void SetPosition(float newPosition);
  // In units of the world.
  float Distance() const;
  void SetDistance(float distance);

  void OnCreated() override { place(); }
  void AfterUpdate() override { place(); }  // the spline may have moved

 private:
  void place();
  float position = 0;

  friend FIELDS_OF(SplineFollower, Component, Spline, Turns, position)
};

}  // namespace engine
