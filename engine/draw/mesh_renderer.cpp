/*
 * Hands a mesh to the draw list part by part and gives its bounds in the world, measuring the mesh
 * again only when `Mesh` is another one than last time.
 */
#include "engine/draw/mesh_renderer.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(MeshRenderer)

Bounds MeshRenderer::WorldBounds() const {
  const Matrix& world = Object().WorldMatrix();
  if (!Mesh) return Transformed({}, world);
  if (boundsOf != Mesh) {
    boundsOf = Mesh;
    bounds = BoundsOf(*Mesh);
  }
  return Transformed(bounds, world);
}

void MeshRenderer::Draw(const Camera&, DrawList& list) {
  if (!Mesh || Mesh->Triangles.empty()) return;
  // No parts still means one draw, with -1 for all triangles.
  const size_t parts = std::max<size_t>(1, Mesh->Parts.size());
  for (size_t part = 0; part < parts; ++part)
    list.Draw(*Mesh, Object().WorldMatrix(), SharedMaterial(part), nullptr, White,
              parts == 1 ? -1 : static_cast<int>(part));
}

}  // namespace engine
