// Everything that is seen is a Renderer: sprites, meshes, lines, particles, and a canvas with all
// that is on it.
//
// In each frame a camera asks the renderers on its layers, in order of sorting layer, order, and
// then distance, to write what they show into a DrawList. That is data: ui/, text/ and effects/
// need no graphics card to be tested. draw/ joins neighbours into few calls. To draw vertices with
// a material:
//
//   void Trail::Draw(const Camera&, DrawList& list) {
//     shape.Clear();                          // a Mesh among the fields: it must live on
//     ... shape.Vertices.push_back(...) ...
//     list.Draw(shape, Matrix(), SharedMaterial());
//   }
//
// Solid things (materials whose shader is opaque) are drawn before all others and hide what is
// behind them. The others are drawn in order.
#pragma once

#include <vector>

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/math/matrix.h"
#include "engine/scene/component.h"

namespace engine {

class Camera;

struct DrawCommand {
  enum class Kind {
    Draw,
    BeginMask,  // the shape limits all that follows, up to its end
    BeginInvertedMask,
    EndMask,
    BeginClip,  // the same for a straight rectangle in the space of `World`; the cheaper one
    EndClip,
  };
  Kind What = Kind::Draw;
  const engine::Mesh* Mesh = nullptr;
  engine::Matrix World;
  const engine::Material* Material = nullptr;  // none: the plain one
  const engine::Texture* Texture = nullptr;    // the material's main one, unless given here
  Color Tint;
  Rect Clip;
  int Part = -1;  // of the mesh; -1 for all of it
};

// Meshes, materials and textures must stay as they are until the frame is drawn.
struct DrawList {
  std::vector<DrawCommand> Commands;

  void Draw(const Mesh& mesh, const Matrix& world, const Material* material,
            const Texture* texture = nullptr, Color tint = White, int part = -1) {
    Commands.push_back({DrawCommand::Kind::Draw, &mesh, world, material, texture, tint, {}, part});
  }
};

class Renderer : public Component {
 public:
  Renderer();
  ~Renderer() override;

  int SortingLayer = 0;  // see scene/layers.h
  int SortingOrder = 0;  // within it; the higher one is in front
  // One for each part of what it shows; where there is none, the plain one. They are shared with
  // all others that were given the same.
  std::vector<Asset<Material>> Materials;

  const Material* SharedMaterial(size_t index = 0) const {
    return index < Materials.size() ? Materials[index].Get() : nullptr;
  }
  // Its own, to be changed for it alone: a copy of the shared one, made when first asked for.
  Material& OwnMaterial(size_t index = 0);

  // What it takes up in the world. A camera leaves out what it can't see.
  virtual Bounds WorldBounds() const = 0;
  virtual void Draw(const Camera& camera, DrawList& list) = 0;
  // Decides between those that sort alike and are equally far: the lower one is drawn first.
  virtual int Rank() const { return 0; }

  // All that there are, also those that don't run, in no order.
  static const std::vector<Renderer*>& All();

 private:
  size_t number;    // in that list
  uint32_t serial;  // older ones are drawn first
  std::vector<Asset<Material>> ownMaterials;

  friend class CameraPass;
  friend FIELDS_OF(Renderer, Component, SortingLayer, SortingOrder, Materials)
};

}  // namespace engine
