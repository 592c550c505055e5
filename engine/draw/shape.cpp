/*
 * Turns lists of simple shapes, read from JSON, into one mesh. Compose lets each shape append its
 * vertices and triangles around the origin, then scales, turns, moves and colours just what was
 * added. The shapes are built on AddRows, which joins a grid of vertices: spheres, capsules and
 * lathes make an outline for AddTurned, while boxes and ribbons compute their vertices themselves.
 * Rows must run upwards and columns to the right as seen from outside, or the triangles face
 * inwards.
 */
#include "engine/draw/shape.h"

#include <algorithm>
#include <cmath>
#include <filesystem>
#include <functional>

#include "engine/scene/type.h"

namespace engine {
namespace {

// Steps between two points of a path.
constexpr uint32_t PerPoint = 6;

// A quarter of the sides that something round needs. Small ones get fewer: toys have many of them,
// and their edges are as close to the true ones.
uint32_t QuarterOf(float radius) {
  // Radius 0.5 gives 13, so 52 sides around, and larger ones get no more; radius 0.125 gives 6.5,
  // rounded to 7, so 28.
  return static_cast<uint32_t>(std::clamp(std::lround(13 * std::sqrt(radius * 2)), 3L, 13L));
}

// Rows of equally many vertices, each row above the last one and going to the right, as seen from
// outside.
void AddRows(Mesh& mesh, uint32_t rows, uint32_t columns,
             const std::function<Vertex(uint32_t row, uint32_t column)>& at) {
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  for (uint32_t row = 0; row < rows; ++row)
    for (uint32_t column = 0; column < columns; ++column) {
      mesh.Vertices.push_back(at(row, column));
      if (row == 0 || column == 0) continue;
      // Here b is this vertex and a the one below it. With their left neighbours they make two
      // triangles, counterclockwise as seen from outside.
      const uint32_t b = first + row * columns + column, a = b - columns;
      for (uint32_t corner : {a - 1, a, b, a - 1, b, b - 1}) mesh.Triangles.push_back(corner);
    }
}

// Directions around the vertical axis. The seam is at the back.
Vector3 Sideways(float turn) { return {-std::sin(turn * 2 * Pi), 0, std::cos(turn * 2 * Pi)}; }

struct Outline {  // of something that is turned
  Vector2 Point;  // radius and height
  Vector2 Normal;
};

void AddTurned(Mesh& mesh, const std::vector<Outline>& outline) {
  float radius = 0;
  for (const Outline& one : outline) radius = std::max(radius, one.Point.X);
  const uint32_t around = 4 * QuarterOf(radius);
  const auto rows = static_cast<uint32_t>(outline.size());
  // One column more than there are sides: the last lies on the first, but its texture point is 1
  // instead of 0, so the picture doesn't run backwards at the seam.
  AddRows(mesh, rows, around + 1, [&](uint32_t row, uint32_t column) {
    const float turn = static_cast<float>(column) / static_cast<float>(around);
    const Vector3 side = Sideways(turn);
    const auto& [point, normal] = outline[row];
    return Vertex{side * point.X + Up * point.Y,
                  {turn, static_cast<float>(row) / static_cast<float>(rows - 1)},
                  White,
                  side * normal.X + Up * normal.Y};
  });
}

// Quarter turns of a circle, counted from the bottom: 0 to 2 is a half circle.
void AddArc(std::vector<Outline>& outline, float radius, float middle, uint32_t from, uint32_t to) {
  const uint32_t quarter = QuarterOf(radius);
  for (uint32_t step = from * quarter; step <= to * quarter; ++step) {
    // Step 0 is at -90 degrees, the bottom; `quarter` is at 0, the widest place; twice that is at
    // 90, the top.
    const float angle = (static_cast<float>(step) / static_cast<float>(quarter) - 1) * Pi / 2;
    const Vector2 out{std::cos(angle), std::sin(angle)};
    outline.push_back({out * radius + Vector2{0, middle}, out});
  }
}

// A smooth way through points. It also goes through the first and the last one.
template <class Vector>
std::vector<Vector> Smoothed(const std::vector<Vector>& points) {
  std::vector<Vector> way;
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    const Vector b = points[i], c = points[i + 1];
    const Vector a = i > 0 ? points[i - 1] : b, d = i + 2 < points.size() ? points[i + 2] : c;
    for (uint32_t step = 0; step < PerPoint; ++step) {
      const float t = static_cast<float>(step) / PerPoint;
      // A Catmull-Rom curve: at t = 0 it gives b, and passes it in the direction from a to c. At
      // the ends b or c stands in for the neighbour that isn't there.
      way.push_back((b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) +
                     (b * 3 - a - c * 3 + d) * (t * t * t)) *
                    0.5f);
    }
  }
  // t stops short of 1, where the next stretch begins, so the last point is added by itself. Three
  // points give 2 * 6 + 1 = 13.
  if (!points.empty()) way.push_back(points.back());
  return way;
}

REGISTER_TYPE(Sphere)
REGISTER_TYPE(Capsule)
REGISTER_TYPE(RoundedBox)
REGISTER_TYPE(Lathe)
REGISTER_TYPE(Ribbon)

}  // namespace

void Sphere::Build(Mesh& mesh) const {
  std::vector<Outline> outline;
  AddArc(outline, Radius, 0, 0, 2);
  AddTurned(mesh, outline);
}

void Capsule::Build(Mesh& mesh) const {
  // Both arcs have a row at their widest place, and the wall lies between these two: at -0.25 and
  // 0.25 with the default sizes. A Height below twice the Radius gives a ball.
  const float middle = std::max(0.0f, Height / 2 - Radius);
  std::vector<Outline> outline;
  AddArc(outline, Radius, -middle, 0, 1);
  AddArc(outline, Radius, middle, 1, 2);
  AddTurned(mesh, outline);
}

// A ball whose eight parts are moved apart; between them lie the six sides.
void RoundedBox::Build(Mesh& mesh) const {
  // No more than half the shortest side, or `inner` would be negative and the corners would change
  // places.
  const float rounding = std::clamp(Rounding, 0.0f, std::min({Size.X, Size.Y, Size.Z}) / 2);
  const Vector3 inner = Size * 0.5f - One * rounding;
  constexpr uint32_t steps = 6;  // for each part
  // Each quarter has 7 columns and each half 7 rows. The last of one and the first of the next
  // point the same way but belong to different corners, so the cells between them are the flat
  // sides. The 29th column closes the ring.
  constexpr uint32_t rows = 2 * (steps + 1), columns = 4 * (steps + 1) + 1;
  const auto first = static_cast<uint32_t>(mesh.Vertices.size());
  AddRows(mesh, rows, columns, [&](uint32_t row, uint32_t column) {
    const uint32_t quarter = column / (steps + 1) % 4;
    const bool isUpper = row > steps;
    const float turn =
        (static_cast<float>(quarter) + static_cast<float>(column % (steps + 1)) / steps) / 4;
    const float rise = (static_cast<float>(row % (steps + 1)) / steps - (isUpper ? 0 : 1)) * Pi / 2;
    const Vector3 out = Sideways(turn) * std::cos(rise) + Up * std::sin(rise);
    const Vector3 middle = Sideways((static_cast<float>(quarter) + 0.5f) / 4);
    const Vector3 part{middle.X > 0 ? inner.X : -inner.X, isUpper ? inner.Y : -inner.Y,
                       middle.Z > 0 ? inner.Z : -inner.Z};
    const Vector3 place = part + out * rounding;
    return Vertex{place, (place.XY() / Size.XY()) + Vector2{0.5f, 0.5f}, White, out};
  });
  // The lower and the upper side: their corners are where the quarters of the end rows begin.
  const uint32_t top = first + (rows - 1) * columns, quarter = steps + 1;
  // Seen from below, the quarters go round the other way, hence the opposite order of corners.
  for (uint32_t corner : {0u, 2u, 1u, 0u, 3u, 2u})
    mesh.Triangles.push_back(first + corner * quarter);
  for (uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) mesh.Triangles.push_back(top + corner * quarter);
}

void Lathe::Build(Mesh& mesh) const {
  const std::vector<Vector2> points = IsSmooth ? Smoothed(Profile) : Profile;
  std::vector<Outline> outline;
  const auto normal = [&](size_t from, size_t to) {
    const Vector2 way = points[to] - points[from];
    // A way straight up, (0, 1), gives (1, 0), which leads away from the axis. That is why a
    // profile has to go from the bottom up.
    return Normalized(Vector2{way.Y, -way.X});
  };
  for (size_t i = 0; i + 1 < points.size(); ++i) {
    if (IsSmooth) {
      outline.push_back({points[i], normal(i > 0 ? i - 1 : 0, i + 1)});
    } else {
      // Each stretch has two rows of its own with one normal, so the edge between stretches stays
      // sharp. Three points give four rows.
      outline.push_back({points[i], normal(i, i + 1)});
      outline.push_back({points[i + 1], normal(i, i + 1)});
    }
  }
  if (IsSmooth && points.size() > 1)
    outline.push_back({points.back(), normal(points.size() - 2, points.size() - 1)});
  if (!outline.empty()) AddTurned(mesh, outline);
}

void Ribbon::Build(Mesh& mesh) const {
  struct Ring {
    Vector3 Middle;
    Vector3 Along;
    float Size = 1;       // of the full cross section
    Vector3 Turned = {};  // towards the end, where it gets smaller
  };
  const std::vector<Vector3> way = Smoothed(Points);
  if (way.size() < 2) return;
  std::vector<Ring> rings;
  const auto along = [&](size_t i) {
    return Normalized(way[std::min(i + 1, way.size() - 1)] - way[i > 0 ? i - 1 : 0]);
  };
  // Six rings that round off an end, up to a tip Width / 2 beyond it. At the start the angles go
  // from 0 to 75 degrees, at the end from 75 back to 0; the full ring of 90 comes from `way`.
  const auto addEnd = [&](size_t i, float side) {
    for (uint32_t step = 0; step < PerPoint; ++step) {
      const float angle =
          static_cast<float>(side < 0 ? step : PerPoint - 1 - step) / PerPoint * Pi / 2;
      const Vector3 turned = along(i) * (side * std::cos(angle));
      rings.push_back({way[i] + turned * (Width / 2), along(i), std::sin(angle), turned});
    }
  };
  addEnd(0, -1);
  for (size_t i = 0; i < way.size(); ++i) rings.push_back({way[i], along(i)});
  addEnd(way.size() - 1, 1);

  const uint32_t sides = 4 * QuarterOf(std::max(Width, Thickness) / 2);
  AddRows(mesh, static_cast<uint32_t>(rings.size()), sides + 1, [&](uint32_t row, uint32_t column) {
    const Ring& ring = rings[row];
    // Its flat side faces the viewer as far as it can.
    const Vector3 across = Normalized(Cross(ring.Along, Forward));
    const Vector3 through = Cross(across, ring.Along);
    const float turn = static_cast<float>(column) / static_cast<float>(sides);
    const float angle = turn * 2 * Pi;
    const float a = std::cos(angle), b = std::sin(angle);
    // The normal of an ellipse: each axis is weighted with the size of the other. The round ends
    // reach as far along the way as they do across, so `Turned` gets the same weight below,
    // Thickness.
    const Vector3 out = (across * (a * Thickness) + through * (b * Width)) * ring.Size;
    return Vertex{
        ring.Middle + (across * (a * Width / 2) + through * (b * Thickness / 2)) * ring.Size,
        {turn, static_cast<float>(row) / static_cast<float>(rings.size() - 1)},
        White,
        Normalized(out + ring.Turned * Thickness)};
  });
}

Mesh Compose(const std::vector<std::shared_ptr<Shape>>& shapes) {
  Mesh mesh;
  int parts = 0;
  for (const auto& shape : shapes) parts = std::max(parts, shape->Part + 1);
  // A part is stored only as the index where its triangles end, so they must lie together. Hence
  // the shapes are gone through once for each part.
  for (int part = 0; part < parts; ++part) {
    for (const auto& shape : shapes) {
      if (shape->Part != part) continue;
      const size_t firstVertex = mesh.Vertices.size(), firstTriangle = mesh.Triangles.size();
      shape->Build(mesh);
      const Matrix place = Matrix::Place(shape->Position, shape->Angles, shape->Scale);
      const Vector3& scale = shape->Scale;
      for (size_t i = firstVertex; i < mesh.Vertices.size(); ++i) {
        Vertex& vertex = mesh.Vertices[i];
        vertex.Position = place.Point(vertex.Position);
        // What is squeezed along an axis turns its face towards that.
        vertex.Normal =
            Normalized(shape->Angles * Vector3(vertex.Normal.X / scale.X, vertex.Normal.Y / scale.Y,
                                               vertex.Normal.Z / scale.Z));
        vertex.Color = vertex.Color * shape->Color;
      }
      // An odd number of negative factors mirrors the shape and turns its triangles inside out;
      // swapping two corners turns them back. Two negative factors are only a half turn and need
      // nothing.
      if (scale.X * scale.Y * scale.Z < 0)
        for (size_t i = firstTriangle; i + 2 < mesh.Triangles.size(); i += 3)
          std::swap(mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
    }
    if (parts > 1) mesh.Parts.push_back({static_cast<uint32_t>(mesh.Triangles.size()), nullptr});
  }
  mesh.Vertices.shrink_to_fit();
  mesh.Triangles.shrink_to_fit();
  mesh.IsStill = true;
  return mesh;
}

std::shared_ptr<Mesh> LoadResource(base::Of<Mesh>, const std::string& path) {
  if (!std::filesystem::exists(path + ".json")) return nullptr;
  base::JsonReader reader;
  std::vector<std::shared_ptr<Shape>> shapes;
  if (const auto json = reader.Load(path + ".json")) reader.Read(*json, shapes);
  reader.ThrowFaults();
  return std::make_shared<Mesh>(Compose(shapes));
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Asset<Mesh>& mesh) {
  // A list is composed on the spot; anything else goes to the general reader. Naming the type
  // there picks the template, so this function doesn't call itself.
  if (json.Kind() != base::JsonKind::List) return ReadJson<Mesh>(reader, json, mesh);
  std::vector<std::shared_ptr<Shape>> shapes;
  if (reader.Read(json, shapes)) mesh = MakeAsset<Mesh>(Compose(shapes));
}

}  // namespace engine
