/*
 * Works out a shot's course by casting a circle from point to point, mirroring the angle after
 * each cast, until it meets the top wall or something that is not static. CalculatePath limits the
 * angle, lets CastShapePath collect the points and turns the end into a board cell.
 * BuildLaunchAnimation does this with the settings of a real shot and checks the cell;
 * LaunchAnimationDuration converts the length into ticks.
 */
#include "simulation/rules/shot_path.h"

#include "lockstep/physics/queries.h"
#include "simulation/rules/board.h"

namespace simulation {

using lockstep::FixedMath;
using lockstep::PhysicsQueries2D;
using lockstep::ShapeHit2D;

FixedPoint BubbleLauncher::Path::GetLength() const {
  FixedPoint length;
  for (size_t i = 1; i < Points.size(); ++i)
    length += FixedVector2::Distance(Points[i - 1], Points[i]);
  return length;
}

// Angles below the horizon go to the limit on their own side: -1 becomes 0.5, and -2 becomes pi -
// 0.5, about 2.64. An angle of 1 stays.
FixedPoint BubbleLauncher::LimitAngle(FixedPoint angle) {
  if (angle > -FixedMath::HalfPi && angle < MinAngle) return MinAngle;
  if (angle < -FixedMath::HalfPi || angle > FixedMath::Pi - MinAngle)
    return FixedMath::Pi - MinAngle;
  return angle;
}

// `points` must already hold the start. Without a hit the answer is `target` as it was passed in.
FixedVector2 BubbleLauncher::CastShapePath(const Frame& f, FixedPoint angle, FixedPoint radius,
                                           int layerMask, int bounces,
                                           std::vector<FixedVector2>& points,
                                           const GameConfigData& gameConfig, FixedVector2 target,
                                           bool pushOffWalls) {
  const auto circle =
      lockstep::CollisionShape2D::CreateCircle(radius * gameConfig.Board.MovePathRadiusFactor);
  // Pi - angle mirrors the sideways direction and keeps the climb: 1 becomes about 2.14, then 1
  // again. Setting `bounces` to 0 in the body ends the loop.
  for (; bounces >= 1; --bounces, angle = FixedMath::Pi - angle) {
    const FixedVector2 way = FixedVector2::FromAngle(angle) * CastMagnitude;
    const std::optional<ShapeHit2D> hit =
        PhysicsQueries2D::FirstHit(f, points.back(), circle, way, layerMask);
    if (!hit) continue;
    const FixedVector2 reach = hit->Normal * radius;
    // The path point lies half a radius off the surface, the answer a full one. With radius 0.5
    // and a wall at x = 3 facing left, that is 2.75 and 2.5. The next cast starts from the path
    // point.
    const FixedVector2 pushed = hit->Point + FixedVector2{reach.X / 2, reach.Y / 2};
    if (hit->IsStatic()) {
      const auto* wall = f.FindAsset<WallConfig>(hit->StaticAsset);
      if (wall && wall->Top) bounces = 0;
      points.push_back(pushOffWalls ? pushed : hit->Point);
    } else {
      bounces = 0;
      points.push_back(pushed);
    }
    target = hit->Point + reach;
  }
  return target;
}

BubbleLauncher::Path BubbleLauncher::CalculatePath(const Frame& f, FixedVector2 origin,
                                                   FixedPoint angle, FixedPoint radius,
                                                   bool snapEnd, int layerMask, bool pushOffWalls) {
  const BubbleBoard& board = f.Board();
  Path path;
  path.Points.reserve(8);
  path.Points.push_back(origin);
  const FixedVector2 end = CastShapePath(f, LimitAngle(angle), radius, layerMask, 30, path.Points,
                                         f.BasicGameConfig(), {}, pushOffWalls);
  const int index = board.GetIndex(f, end, true);
  path.Target = board.GetWorldCoord(f, index);
  // Without snapping, the last point stays where the hit put it and the cell is not checked for a
  // bubble.
  if (!snapEnd) return path;
  if (board.Get(f, index)) {
    // The cell is taken: the one below it, then.
    const FixedPoint rowHeight = BubbleBoard::HiveRatio * radius * 2;
    path.Target =
        board.GetSnappedWorldCoord(f, path.Points.back() + FixedVector2::Down * rowHeight);
  }
  // Makes the drawn path end in the centre of the cell, not at the point of contact.
  path.Points.back() = path.Target;
  return path;
}

bool BubbleLauncher::IsLegalMove(const Frame& f, const Path& path) {
  return f.Board().GetIndex(f, path.Target, true) >= 0;
}

bool BubbleLauncher::BuildLaunchAnimation(const Frame& f, FixedVector2 from, FixedPoint angle,
                                          Path& path, uint16_t& targetBoardIndex) {
  constexpr int boardAndWalls = 1 << 0 | 1 << 6;
  // On failure this stays 0, which also passes as an index, so only the return value tells the two
  // apart. `path` is filled in either way.
  targetBoardIndex = 0;
  path = CalculatePath(f, from, angle, f.BasicGameConfig().Bubble.BubbleSize / 2, true,
                       boardAndWalls, true);
  const int index = f.Board().GetIndex(f, path.Target, true);
  if (index < 0) return false;
  targetBoardIndex = static_cast<uint16_t>(index);
  return true;
}

// A length of 10 at speed 20 takes half a second, which is 30 ticks at 60 updates a second.
// `speed` must not be 0.
int BubbleLauncher::LaunchAnimationDuration(const Frame& f, const std::vector<FixedVector2>& points,
                                            FixedPoint speed) {
  FixedPoint length;
  for (size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).Magnitude();
  return (length / speed * f.UpdateFPS()).ToInt();
}

}  // namespace simulation
