/*
 * Builds, cuts and measures meshes on the processor. `AddQuad` and `Clip` append vertices and
 * refer to them by index, so vertices already there keep their numbers.
 */
#include "engine/draw/mesh.h"

#include <algorithm>

namespace engine {
namespace {

Vertex Between(const Vertex& a, const Vertex& b, float t) {
  return {Lerp(a.Position, b.Position, t), Lerp(a.Uv, b.Uv, t),
          Lerp(a.Color, b.Color, t),       Lerp(a.Normal, b.Normal, t),
          Lerp(a.Edge, b.Edge, t),         Lerp(a.Softness, b.Softness, t)};
}

}  // namespace

void Mesh::AddQuad(const Rect& place, const Rect& uv, engine::Color color) {
  const auto first = static_cast<uint32_t>(Vertices.size());
  const Vector2 a = place.Min, b = place.Max(), s = uv.Min, t = uv.Max();
  // Counter-clockwise from the lower left corner; the two triangles share the diagonal from there
  // to the upper right.
  Vertices.push_back({{a.X, a.Y}, {s.X, s.Y}, color});
  Vertices.push_back({{b.X, a.Y}, {t.X, s.Y}, color});
  Vertices.push_back({{b.X, b.Y}, {t.X, t.Y}, color});
  Vertices.push_back({{a.X, b.Y}, {s.X, t.Y}, color});
  for (uint32_t corner : {0, 1, 2, 0, 2, 3}) Triangles.push_back(first + corner);
}

// Cuts triangle by triangle. `inwards` needs no unit length, because only signs and ratios of
// distances count. Vertices that fall outside stay in the list unused, and `BoundsOf` still counts
// them.
void Clip(Mesh& mesh, Vector2 point, Vector2 inwards) {
  std::vector<uint32_t> kept;
  const auto distance = [&](uint32_t vertex) {
    return Dot(mesh.Vertices[vertex].Position.XY() - point, inwards);
  };
  for (size_t i = 0; i + 2 < mesh.Triangles.size(); i += 3) {
    // A line cuts at most one corner off a triangle, which leaves four.
    uint32_t corners[4];
    size_t count = 0;
    for (size_t side = 0; side < 3; ++side) {
      const uint32_t from = mesh.Triangles[i + side], to = mesh.Triangles[i + (side + 1) % 3];
      const float a = distance(from), b = distance(to);
      if (a >= 0) corners[count++] = from;
      // A corner exactly on the line is kept as it is and needs no new vertex. Distances of 3 and
      // -1 cut the side at 3 / 4 of its length.
      if ((a > 0 && b < 0) || (a < 0 && b > 0)) {
        corners[count++] = static_cast<uint32_t>(mesh.Vertices.size());
        mesh.Vertices.push_back(Between(mesh.Vertices[from], mesh.Vertices[to], a / (a - b)));
      }
    }
    for (size_t corner = 2; corner < count; ++corner)
      kept.insert(kept.end(), {corners[0], corners[corner - 1], corners[corner]});
  }
  mesh.Triangles = std::move(kept);
}

Bounds BoundsOf(const Mesh& mesh) {
  if (mesh.Vertices.empty()) return {};
  // Starts at a vertex, not at zero, or the origin would be enclosed too.
  Bounds bounds{mesh.Vertices[0].Position, mesh.Vertices[0].Position};
  for (const Vertex& vertex : mesh.Vertices) bounds.Enclose(vertex.Position);
  return bounds;
}

Bounds Transformed(const Bounds& bounds, const Matrix& matrix) {
  // Each axis by itself gives the same as the eight corners.
  const Vector3 middle = matrix.Point(bounds.Center()), half = bounds.Size() * 0.5f;
  // Half the size of the new box: a square reaching 1 to each side, turned by 45 degrees, reaches
  // 0.71 + 0.71 = 1.41.
  Vector3 reach;
  for (int row = 0; row < 3; ++row)
    for (int column = 0; column < 3; ++column)
      reach[row] += std::abs(matrix.M[static_cast<size_t>(column * 4 + row)]) * half[column];
  return {middle - reach, middle + reach};
}

}  // namespace engine
