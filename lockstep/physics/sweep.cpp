/*
 * Works out, in whole-number arithmetic, where a circle on a straight way first meets another
 * circle or a wall. The constructor turns the way into a length and a direction scaled by 2^30,
 * which the other functions depend on. Strike treats a wall as a rectangle grown by the circle's
 * radius, passes its corners to DistanceTo, and asks GapTo for the way out when the circle starts
 * inside. Ranges are cut or checked before values are multiplied, so these checks must stay ahead
 * of the products.
 */
#include "lockstep/physics/sweep.h"

#include <bit>
#include <utility>

#include "lockstep/math/tables.h"

namespace lockstep {
namespace {

// Farther than this from the start nothing is struck: products of raw numbers would overflow.
constexpr FixedPoint farthest = 30'000;

bool IsFar(FixedVector2 v) {
  return FixedMath::Abs(v.X) > farthest || FixedMath::Abs(v.Y) > farthest;
}

FixedVector2 Clamp(FixedVector2 v, FixedVector2 least, FixedVector2 most) {
  return {FixedMath::Clamp(v.X, least.X, most.X), FixedMath::Clamp(v.Y, least.Y, most.Y)};
}

}  // namespace

SweptCircle::SweptCircle(FixedVector2 from, FixedVector2 way, FixedPoint radius)
    : From(from), Radius(radius) {
  way = Clamp(way, {-farthest, -farthest}, {farthest, farthest});
  // Moved up until the longer side has 31 bits, so that a short way has an exact direction, too.
  const auto bits = static_cast<uint64_t>(FixedMath::Abs(way.X).Raw | FixedMath::Abs(way.Y).Raw);
  // Without a way the direction stays 0. MayStrike may then let circles through, but DistanceTo
  // turns them away, as along is 0, and Strike finds no way into a wall.
  if (bits == 0) return;
  // A raw way of (3, 4) gives bits = 7 with 61 leading zeros, so up is 28. The length is then 5 *
  // 2^28, Length is 5 raw, and the direction is 0.6 and 0.8 of 2^30.
  const int up = std::countl_zero(bits) - 33;
  const int64_t x = way.X.Raw * (int64_t{1} << up), y = way.Y.Raw * (int64_t{1} << up);
  // Each side is below 2^31, so the squares add up to less than 2^63 and fit.
  const uint64_t length =
      internal::Root(static_cast<uint64_t>(x * x) + static_cast<uint64_t>(y * y));
  Length = FixedPoint::FromRaw(length >> up);
  DirectionX = x * (int64_t{1} << 30) / static_cast<int64_t>(length);
  DirectionY = y * (int64_t{1} << 30) / static_cast<int64_t>(length);
  // Lets MayStrike test both bounds with one unsigned comparison. If the radii add up to 3 in its
  // units, across from -2 to 2 becomes 0 to 4, which is below the width of 5; 3 becomes 5, and -3
  // wraps to a huge number.
  width = 2 * (raw(radius) << 30) - 1;
  passes = raw(DirectionY) * raw(from.X) - raw(DirectionX) * raw(from.Y) + width / 2;
}

FixedVector2 SweptCircle::At(FixedPoint distance) const {
  return {From.X + FixedPoint::FromRaw(distance.Raw * DirectionX >> 30),
          From.Y + FixedPoint::FromRaw(distance.Raw * DirectionY >> 30)};
}

std::optional<FixedPoint> DistanceTo(const SweptCircle& circle, FixedVector2 center,
                                     FixedPoint radius) {
  const FixedVector2 there = center - circle.From;
  if (IsFar(there)) return std::nullopt;
  const int64_t x = there.X.Raw, y = there.Y.Raw, reach = (circle.Radius + radius).Raw;
  // Splits the offset into a part along the way and a part square to it; the shift takes out the
  // scale of the direction.
  const int64_t along = (x * circle.DirectionX + y * circle.DirectionY) >> 30;
  const int64_t across = (y * circle.DirectionX - x * circle.DirectionY) >> 30;
  // The shift rounds down, so a circle just inside the lower bound comes out as -reach itself and
  // has to be kept. That is why only the upper bound excludes equality.
  if (along <= 0 || across >= reach || across < -reach) return std::nullopt;
  // The root of reach² - across², as a product of sum and difference. With reach 5, across 3 and
  // along 10 it is sqrt(2 * 8) = 4, so the strike comes at 6.
  const auto before = static_cast<int64_t>(internal::Root(static_cast<uint64_t>(reach - across) *
                                                          static_cast<uint64_t>(reach + across)));
  // Already overlapping with the center still ahead: the strike is at the start, not behind it.
  const FixedPoint distance = FixedPoint::FromRaw(along > before ? along - before : 0);
  return distance <= circle.Length ? std::optional(distance) : std::nullopt;
}

std::optional<WallHit> Strike(const SweptCircle& circle, const StaticCollider2D& wall) {
  if (IsFar(circle.From - wall.Center) || circle.Radius > farthest) return std::nullopt;
  const FixedVector2 half{wall.Size.X / 2, wall.Size.Y / 2};
  const FixedVector2 reach = half + FixedVector2{circle.Radius, circle.Radius};
  const FixedVector2 low = wall.Center - reach, high = wall.Center + reach;
  const FixedVector2 from = circle.From, to = circle.At(circle.Length);
  // Most walls can be ruled out by the box around the way, before any division.
  if (FixedMath::Max(from.X, to.X) < low.X || FixedMath::Min(from.X, to.X) > high.X ||
      FixedMath::Max(from.Y, to.Y) < low.Y || FixedMath::Min(from.Y, to.Y) > high.Y)
    return std::nullopt;

  // Where the center comes into the wall grown by the radius, and where it leaves it again.
  int64_t enter = INT64_MIN, leave = INT64_MAX;
  WallHit hit{};
  // Narrows enter and leave to the stretch on which the center lies between the two sides on this
  // axis. From -4 toward sides at -1.5 and 1.5, with the full direction on this axis, that is 2.5
  // to 5.5.
  const auto cross = [&](FixedPoint start, int64_t direction, FixedPoint near, FixedPoint far,
                         FixedVector2 normal) {
    if (direction < 0) std::swap(near, far);
    if (direction == 0) {
      if (start <= near || start >= far) leave = INT64_MIN;  // beside it, or gliding along
      return;
    }
    const int64_t in = (near - start).Raw * (int64_t{1} << 30) / direction;
    const int64_t out = (far - start).Raw * (int64_t{1} << 30) / direction;
    // The axis entered last decides the side that is struck, and its normal faces against the way.
    // On a tie X stays, as it is crossed first.
    if (in > enter) enter = in, hit.Normal = direction > 0 ? -normal : normal;
    if (out < leave) leave = out;
  };
  cross(from.X, circle.DirectionX, low.X, high.X, {1, 0});
  cross(from.Y, circle.DirectionY, low.Y, high.Y, {0, 1});
  // Nothing is struck if the axes share no stretch, if the stretch is already behind, or if it
  // begins past the end of the way.
  if (enter >= leave || leave <= 0 || enter > circle.Length.Raw) return std::nullopt;

  if (enter >= 0) {
    hit.Distance = FixedPoint::FromRaw(enter);
    hit.Center = Clamp(circle.At(hit.Distance), low, high);
    // Exactly on the surface, so that whoever stops there neither hangs above it nor in it.
    if (hit.Normal.X != 0) hit.Center.X = hit.Normal.X > 0 ? high.X : low.X;
    if (hit.Normal.Y != 0) hit.Center.Y = hit.Normal.Y > 0 ? high.Y : low.Y;
  } else {
    // The center starts inside the grown wall. Distance stays 0, and below it is decided whether
    // the way leads in.
    hit.Center = from;
  }
  const FixedVector2 surface = Clamp(hit.Center, wall.Center - half, wall.Center + half);
  // The nearest point of the wall differs on both axes only beyond a corner. There the grown
  // rectangle reaches too far, as the true outline is round.
  if (surface.X != hit.Center.X && surface.Y != hit.Center.Y) {
    // Beyond both ends of the wall only its corner can be struck, which is a circle without radius.
    const std::optional<FixedPoint> distance = DistanceTo(circle, surface, 0);
    if (!distance) return std::nullopt;
    hit.Distance = *distance;
    hit.Center = circle.At(*distance);
    hit.Normal = FixedVector2::Normalize(hit.Center - surface);
  } else if (enter < 0) {
    hit.Normal = GapTo(wall, from, circle.Radius).Normal;
    // Below 0 the way runs against the normal and so deeper in. A way out, or one along the
    // surface, is no hit.
    const bool isInto =
        (circle.DirectionX * hit.Normal.X.Raw + circle.DirectionY * hit.Normal.Y.Raw) < 0;
    if (!isInto) return std::nullopt;
  }
  return hit;
}

WallGap GapTo(const StaticCollider2D& wall, FixedVector2 center, FixedPoint radius) {
  const FixedVector2 there = center - wall.Center;
  // How far the center is past the sides on each axis, below 0 when between them. For a wall of 2
  // by 1 and a center 0.75 above its middle that is (-1, 0.25): the top is nearest, and a radius
  // of 0.5 gives a gap of -0.25.
  const FixedVector2 beyond{FixedMath::Abs(there.X) - wall.Size.X / 2,
                            FixedMath::Abs(there.Y) - wall.Size.Y / 2};
  // A center exactly in the middle counts as the positive side, so there is a normal even then.
  const FixedVector2 side{there.X < 0 ? FixedPoint(-1) : FixedPoint(1),
                          there.Y < 0 ? FixedPoint(-1) : FixedPoint(1)};
  if (beyond.X > 0 && beyond.Y > 0) {
    const FixedVector2 normal = FixedVector2::Normalize(beyond);
    return {beyond.Magnitude() - radius, {normal.X * side.X, normal.Y * side.Y}};
  }
  if (beyond.X > beyond.Y) return {beyond.X - radius, {side.X, 0}};
  return {beyond.Y - radius, {0, side.Y}};
}

}  // namespace lockstep
