#include "engine/draw/mesh.h"

namespace engine {

void Mesh::AddQuad(const Rect& place, const Rect& uv, Color color) {
  const auto first = static_cast<uint32_t>(Vertices.size());
  const Vector2 a = place.Min, b = place.Max(), s = uv.Min, t = uv.Max();
  Vertices.push_back({{a.X, a.Y}, {s.X, s.Y}, color});
  Vertices.push_back({{b.X, a.Y}, {t.X, s.Y}, color});
  Vertices.push_back({{b.X, b.Y}, {t.X, t.Y}, color});
  Vertices.push_back({{a.X, b.Y}, {s.X, t.Y}, color});
  for (uint32_t corner : {0, 1, 2, 0, 2, 3}) Triangles.push_back(first + corner);
}

}  // namespace engine
