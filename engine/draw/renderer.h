// Everything that is seen is a Renderer: sprites, meshes, lines, particles, and a canvas with all
// that is on it.
//
// In each frame a camera asks the renderers on its layers, in order of sorting layer, order, and
// then distance (in the world) or place in the tree (on canvases), to write what they show into a
// DrawList. That is data: ui/, text/ and effects/ need no graphics card to be tested. draw/ joins
// neighbours into few calls.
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
};

// Meshes, materials and textures must stay as they are until the frame is drawn.
struct DrawList {
  std::vector<DrawCommand> Commands;

  void Draw(const Mesh& mesh, const Matrix& world, const Material* material,
            const Texture* texture = nullptr, Color tint = White) {
    Commands.push_back({DrawCommand::Kind::Draw, &mesh, world, material, texture, tint, {}});
  }
};

class Renderer : public Component {
 public:
  int SortingLayer = 0;  // see scene/layers.h
  int SortingOrder = 0;  // within it; the higher one is in front

  // What it takes up in the world. A camera leaves out what it can't see.
  virtual Bounds WorldBounds() const = 0;
  virtual void Draw(const Camera& camera, DrawList& list) = 0;

 private:
  friend FIELDS_OF(Renderer, Component, SortingLayer, SortingOrder)
};

}  // namespace engine
