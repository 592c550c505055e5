// The way that an aiming line shows: points of the world, up to a height where it may be cut off.
#pragma once

#include <vector>

#include "engine/math/vector.h"

namespace client {

using engine::Vector3;

class BidiBaseLinePath {
 public:
  virtual ~BidiBaseLinePath() = default;

  std::vector<Vector3> Points;
  float Length = 0;

  // `intersectionLength` is how far the cut-off reaches to both sides of the middle.
  virtual void SetPoints(const std::vector<Vector3>& points, float intersectionLength) = 0;
  // From 0, the beginning, to 1. Beyond them: zero.
  virtual Vector3 WorldPosAt(float pos) const;

  void Clear() { Points.clear(); }

 protected:
  // What crosses the line at `maxY` ends there, and with it the way if it should stop.
  void SetPoints(const std::vector<Vector3>& points, float maxY, float intersectionLength,
                 bool shouldStopAtIntersection);

 private:
  void AddSegment(Vector3 start, Vector3 end);
};

// All the way.
class LaserLinePath : public BidiBaseLinePath {
 public:
  void SetPoints(const std::vector<Vector3>& points, float intersectionLength) override;
};

// Up to a height.
class DottedLinePath : public BidiBaseLinePath {
 public:
  explicit DottedLinePath(float height) : maxY(height) {}
  void SetPoints(const std::vector<Vector3>& points, float intersectionLength) override;

 private:
  const float maxY;
};

}  // namespace client
