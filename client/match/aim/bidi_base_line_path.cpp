/*
 * Builds a polyline, cut where it crosses a horizontal line, and finds places on it by their share
 * of its length. SetPoints rebuilds Points and Length together and must run before WorldPosAt,
 * which reads both. The two subclasses choose only the height of the cut and whether the way stops
 * there.
 */
#include "client/match/aim/bidi_base_line_path.h"

#include "client/core/util/brackwen_math.h"

namespace client {

Vector3 BidiBaseLinePath::WorldPosAt(float pos) const {
  if (pos < 0 || pos > 1 || Points.size() < 2) return {};
  // With segments of 4 and 6, a pos of 0.7 gives 7: the first segment uses up 4, and the result
  // lies 3 into the second.
  float left = pos * Length;
  for (size_t i = 1;; ++i) {
    const Vector3 way = Points[i] - Points[i - 1];
    const float length = way.Length();
    // The last segment takes what rounding has left over.
    if (left <= length || i + 1 == Points.size())
      return Points[i - 1] + engine::Normalized(way) * std::min(left, length);
    left -= length;
  }
}

void BidiBaseLinePath::SetPoints(const std::vector<Vector3>& points, float maxY,
                                 float intersectionLength, bool shouldStopAtIntersection) {
  Points.clear();
  Length = 0;
  for (size_t i = 1; i < points.size(); ++i) {
    Vector3 end = points[i], crossing;
    const bool crosses = BrackwenMath::LineSegmentsIntersection(
        points[i - 1].XY(), end.XY(), {-intersectionLength, maxY}, {intersectionLength, maxY},
        crossing);
    if (crosses) end = crossing;
    AddSegment(points[i - 1], end);
    if (crosses && shouldStopAtIntersection) break;
  }
}

void BidiBaseLinePath::AddSegment(Vector3 start, Vector3 end) {
  if (Points.empty()) Points.push_back(start);
  Points.push_back(end);
  Length += (end - start).Length();
}

void LaserLinePath::SetPoints(const std::vector<Vector3>& points, float intersectionLength) {
  // The cut lies at the height of the last point; an empty list has no back() to ask.
  BidiBaseLinePath::SetPoints(points, points.empty() ? 0 : points.back().Y, intersectionLength,
                              false);
}

void DottedLinePath::SetPoints(const std::vector<Vector3>& points, float intersectionLength) {
  BidiBaseLinePath::SetPoints(points, maxY, intersectionLength, true);
}

}  // namespace client
