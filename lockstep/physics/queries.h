// What a circle would strike on its way.
//
//   const auto circle = CollisionShape2D::CreateCircle(radius);
//   if (auto hit = PhysicsQueries2D::FirstHit(f, from, circle, direction * 25, boardAndWalls))
//     if (hit->IsStatic()) Bounce(f.FindAsset<WallConfig>(hit->StaticAsset), hit->Normal);
//
// The poses count as they are now. Works on any frame that is held, from client code too.
#pragma once

#include <optional>
#include <vector>

#include "lockstep/frame/handles.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {

class FrameCore;

struct CollisionShape2D {
  FixedPoint Radius;

  static CollisionShape2D CreateCircle(FixedPoint radius) { return {radius}; }
};

// What a cast looks for; added up.
struct QueryOptions {
  static constexpr int HitStatics = 0x1;     // walls of the map
  static constexpr int HitKinematics = 0x2;  // colliders that no active body moves
  static constexpr int HitDynamics = 0x4;    // colliders of active bodies
  static constexpr int HitTriggers = 0x8;    // triggers among them, too
  static constexpr int HitAll = 0xF;
  static constexpr int ComputeDetailedInfo = 0x8000;  // points and normals, which always come
};

struct ShapeHit2D {
  EntityHandle Entity;      // none for a wall
  int StaticCollider = -1;  // the wall's place in the map
  AssetUid StaticAsset;     // what the rules know of the wall; may be none
  FixedVector2 Point;       // on the surface that was struck
  FixedVector2 Normal;      // out of that surface, toward the circle
  FixedPoint Distance;      // that the circle went

  bool IsStatic() const { return StaticCollider >= 0; }
};

// Walls first, in the map's order, then entities in theirs.
class HitList2D {
 public:
  HitList2D();
  ~HitList2D();
  HitList2D(HitList2D&&) = default;
  HitList2D& operator=(HitList2D&&) = default;

  void Sort();  // by distance; equal ones keep their order

  int Count() const { return static_cast<int>(hits.size()); }
  bool IsEmpty() const { return hits.empty(); }
  const ShapeHit2D& operator[](int index) const { return hits.at(static_cast<size_t>(index)); }
  auto begin() const { return hits.begin(); }
  auto end() const { return hits.end(); }
  void Add(const ShapeHit2D& hit) { hits.push_back(hit); }

 private:
  std::vector<ShapeHit2D> hits;  // its memory goes to the thread's next list
};

struct PhysicsQueries2D {
  // All that the circle strikes. What it touches or overlaps from the start counts only when the way
  // leads into it: after a bounce, the next cast begins inside that wall. A circle is the same in
  // every rotation.
  static HitList2D ShapeCast(const FrameCore& f, FixedVector2 origin, FixedPoint rotation,
                             CollisionShape2D shape, FixedVector2 translation, int layerMask,
                             int options = QueryOptions::HitAll);
  // The nearest alone, the one that sorting puts first. Takes a third of a microsecond on a full
  // board.
  static std::optional<ShapeHit2D> FirstHit(const FrameCore& f, FixedVector2 origin,
                                            CollisionShape2D shape, FixedVector2 translation,
                                            int layerMask, int options = QueryOptions::HitAll);
};

}  // namespace lockstep
