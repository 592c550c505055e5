// The framework's own components: where an entity is, how it moves, what it touches.
#pragma once

#include "lockstep/frame/handles.h"
#include "lockstep/frame/hash.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {

struct Pose2D {
  FixedVector2 Position;
  FixedPoint Rotation;  // radians, counter-clockwise from +X

  FixedVector2 Forward() const { return FixedVector2::FromAngle(Rotation); }
};
LOCKSTEP_FIELDS(Pose2D, 7, Position, Rotation)

struct Pose3D {
  FixedVector3 Position;
  FixedQuaternion Rotation;
};
LOCKSTEP_FIELDS(Pose3D, 11, Position, Rotation)

// How high an entity of the plane stands above it.
struct PoseVertical2D {
  FixedPoint Position;
  FixedPoint Height;
};
LOCKSTEP_FIELDS(PoseVertical2D, 13, Position, Height)

// Lets the physics move the entity's Pose2D. Units are those of the board, a second and a kilogram.
struct PhysicalBody2D {
  FrameBool IsInactive;  // it stays where it is; its collider is an obstacle like any other
  FrameBool IsAsleep;    // it has come to rest; whatever moves it wakes it
  int32_t SlowTicks = 0;
  FixedPoint Mass = 1;
  FixedPoint GravityScale = 1;  // 0 flies, 1 falls
  FixedVector2 Velocity;
  FixedVector2 Force;  // gathered for the next step

  // Changes the velocity in the next step: by force / mass * DeltaTime.
  void AddForce(FixedVector2 force) { Force += force; }
  // Changes the velocity at once: by impulse / mass.
  void AddLinearImpulse(FixedVector2 impulse) { Velocity += {impulse.X / Mass, impulse.Y / Mass}; }
};
LOCKSTEP_FIELDS(PhysicalBody2D, 17, IsInactive, IsAsleep, SlowTicks, Mass, GravityScale, Velocity,
                Force)

// A circle around the entity's Pose2D. Without a PhysicalBody2D it is an obstacle, and wherever the
// rules put it.
struct BodyCollider2D {
  int32_t Layer = 0;       // SimSettings tell which layers meet
  FrameBool IsDisabled;    // nothing meets it, and no cast hits it
  FrameBool IsTrigger;     // tells of what comes in, and lets it pass
  FrameBool HasCallbacks;  // systems hear of its contacts (physics_callbacks.h)
  FixedPoint Radius = 0.5_fp;
  FixedPoint Restitution;  // 1 bounces off as fast as it came; the livelier of the two counts
  FixedPoint Friction;     // 0 glides along; the rougher of the two counts
};
LOCKSTEP_FIELDS(BodyCollider2D, 19, Layer, IsDisabled, IsTrigger, HasCallbacks, Radius, Restitution,
                Friction)

}  // namespace lockstep
