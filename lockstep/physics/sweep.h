// A circle on a straight way, against one other circle or one wall. Casts and moving bodies both
// stand on it.
#pragma once

#include <cstdint>
#include <optional>

#include "lockstep/data/sim_map.h"

namespace lockstep {

struct SweptCircle {
  FixedVector2 From;
  FixedPoint Radius;
  FixedPoint Length;                       // of the way; 0 strikes nothing
  int64_t DirectionX = 0, DirectionY = 0;  // 1 is 2^30

  SweptCircle(FixedVector2 from, FixedVector2 way, FixedPoint radius);

  // The circle's center after so much of the way.
  FixedVector2 At(FixedPoint distance) const;
  // The way until the center is level with that point; below 0 when it lies behind.
  FixedPoint Along(FixedVector2 point) const {
    const uint64_t x = raw(point.X) - raw(From.X), y = raw(point.Y) - raw(From.Y);
    const uint64_t along = raw(DirectionX) * x + raw(DirectionY) * y;
    return FixedPoint::FromRaw(static_cast<int64_t>(along) >> 30);
  }

  // A quick look at a circle: false when the way passes it. Unsigned, so that what lies beyond all
  // bounds may wrap round.
  bool MayStrike(FixedVector2 center, FixedPoint radius) const {
    // -reach < across < reach, with all that is the same for every circle worked out before.
    const uint64_t across = raw(DirectionX) * raw(center.Y) - raw(DirectionY) * raw(center.X);
    const uint64_t reach = raw(radius) << 30;
    return across + reach + passes < 2 * reach + width;
  }

 private:
  static uint64_t raw(FixedPoint value) { return static_cast<uint64_t>(value.Raw); }
  static uint64_t raw(int64_t value) { return static_cast<uint64_t>(value); }

  uint64_t passes = 0, width = 0;
};

// How far the circle goes until it strikes the other one. What is touched or overlapped at the start
// counts only when the way leads into it.
std::optional<FixedPoint> DistanceTo(const SweptCircle& circle, FixedVector2 center,
                                     FixedPoint radius);

struct WallHit {
  FixedPoint Distance;
  FixedVector2 Center;  // of the circle when it strikes
  FixedVector2 Normal;  // out of the wall
};
std::optional<WallHit> Strike(const SweptCircle& circle, const StaticCollider2D& wall);

struct WallGap {
  FixedPoint Gap;       // between circle and wall; below 0 when they overlap
  FixedVector2 Normal;  // out of the wall, the shortest way
};
WallGap GapTo(const StaticCollider2D& wall, FixedVector2 center, FixedPoint radius);

}  // namespace lockstep
