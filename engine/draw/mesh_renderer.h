// A mesh in the world. Its parts take the materials in order. A negative scale mirrors it.
//
//   {"class": "MeshRenderer", "Mesh": "models/lamp", "Materials": ["materials/clay"]}
//   {"class": "MeshRenderer", "Mesh": [{"class": "Sphere", "Radius": 0.5}],
//    "Materials": [{"Shader": "toy", "Values": {"_Color": "#FF8040"}}]}
//
// See shape.h for what meshes are composed of.
#pragma once

#include "engine/draw/renderer.h"

namespace engine {

class MeshRenderer : public Renderer {
 public:
  Asset<engine::Mesh> Mesh;

  Bounds WorldBounds() const override;
  void Draw(const Camera& camera, DrawList& list) override;

 private:
  mutable Bounds bounds;  // of the mesh
  mutable Asset<engine::Mesh> boundsOf;

  friend FIELDS_OF(MeshRenderer, Renderer, Mesh)
};

}  // namespace engine
