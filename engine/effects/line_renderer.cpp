#include "engine/effects/line_renderer.h"

#include <cmath>

#include "engine/draw/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(LineRenderer)

namespace {

constexpr float Near = 0.0001f;  // points closer than that are one

// Leaves out points that coincide, and puts a bend for each corner that would show as one.
void Smooth(const std::vector<Vector3>& points, float width, std::vector<Vector3>& way) {
  way.clear();
  for (size_t i = 0; i < points.size(); ++i) {
    const Vector3 corner = points[i];
    if (!way.empty() && (corner - way.back()).Length() < Near) continue;
    const Vector3 in = way.empty() ? Vector3() : corner - way.back();
    const Vector3 out = i + 1 < points.size() ? points[i + 1] - corner : Vector3();
    const float cosine = Dot(Normalized(in), Normalized(out));
    const float turn = std::acos(std::clamp(cosine, -1.0f, 1.0f)) * ToDegrees;
    const bool isBend = turn > 12 && turn < 175;  // else it is straight, or comes back
    if (way.empty() || out.Length() < Near || !isBend) {
      way.push_back(corner);
      continue;
    }
    // An arc on which the inner edge of the band hardly moves. A sharp corner would need too long
    // a one.
    const float slope = std::tan(turn / 2 * ToRadians);
    const float reach =
        std::min({width * 0.55f * std::min(slope, 2.5f), in.Length() * 0.9f, out.Length() / 2});
    const float radius = reach / slope;
    const Vector3 ahead = Normalized(in);
    const Vector3 inwards = Normalized(Normalized(out) - ahead * cosine);
    const Vector3 center = corner - ahead * reach + inwards * radius;
    const int steps = 1 + static_cast<int>(turn / 12);
    for (int step = 0; step <= steps; ++step) {
      const float angle = turn * ToRadians * static_cast<float>(step) / static_cast<float>(steps);
      way.push_back(center + (ahead * std::sin(angle) - inwards * std::cos(angle)) * radius);
    }
  }
}

float LengthOf(const std::vector<Vector3>& way) {
  float length = 0;
  for (size_t i = 1; i < way.size(); ++i) length += (way[i] - way[i - 1]).Length();
  return length;
}

// Puts points in between where they are further apart.
void Divide(std::vector<Vector3>& way, float distance) {
  for (size_t i = 1; i < way.size(); ++i) {
    const Vector3 from = way[i - 1], to = way[i];
    const int parts = static_cast<int>(std::ceil((to - from).Length() / distance - 0.01f));
    for (int part = 1; part < parts; ++part)
      way.insert(way.begin() + static_cast<std::ptrdiff_t>(i++),
                 Lerp(from, to, static_cast<float>(part) / static_cast<float>(parts)));
  }
}

}  // namespace

Bounds LineRenderer::WorldBounds() const {
  if (Points.empty()) return {Object().WorldPosition(), Object().WorldPosition()};
  Bounds bounds{Points[0], Points[0]};
  for (const Vector3 point : Points) bounds.Enclose(point);
  float most = WidthAlong.Keys.empty() ? 1 : 0;
  for (const CurveKey& key : WidthAlong.Keys) most = std::max(most, key.Value);
  const Vector3 margin = One * (Width * most / 2);
  bounds = {bounds.Min - margin, bounds.Max + margin};
  return TakesAlong ? Transformed(bounds, Object().WorldMatrix()) : bounds;
}

void LineRenderer::Draw(const Camera& camera, DrawList& list) {
  Smooth(Points, Width, way);
  if (way.size() < 2 || color.A <= 0) return;
  const Matrix place = TakesAlong ? Object().WorldMatrix() : Matrix();
  const float length = LengthOf(way);
  if (!WidthAlong.Keys.empty() || !ColorAlong.Keys.empty()) Divide(way, length / 32);

  // Across the line, and in the plane that the camera sees.
  const Vector3 ahead = place.Inverse().Direction(camera.Object().WorldRotation() * Forward);
  Vector3 across;
  float along = 0;
  shape.Clear();
  for (size_t i = 0; i < way.size(); ++i) {
    const Vector3 in = i > 0 ? way[i] - way[i - 1] : Vector3();
    const Vector3 out = i + 1 < way.size() ? way[i + 1] - way[i] : Vector3();
    const Vector3 side = Normalized(Cross(ahead, Normalized(in) + Normalized(out)));
    if (side != Vector3()) across = side;  // else it turns back, or leads away from the camera
    along += in.Length();
    const float t = along / length;
    const float width = Width * (WidthAlong.Keys.empty() ? 1 : WidthAlong.At(t));
    const engine::Color tint = ColorAlong.At(t);
    shape.Vertices.push_back({way[i] - across * (width / 2), {t, 0}, tint});
    shape.Vertices.push_back({way[i] + across * (width / 2), {t, 1}, tint});
    if (i == 0) continue;
    const auto last = static_cast<uint32_t>(2 * i);
    for (const uint32_t corner : {last - 2, last, last + 1, last - 2, last + 1, last - 1})
      shape.Triangles.push_back(corner);
  }
  list.Draw(shape, place, SharedMaterial(), nullptr, color);
}

}  // namespace engine
