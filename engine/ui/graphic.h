// What is seen on a canvas: images, labels, and whatever else draws within a UI rectangle. The
// canvas above it collects the shapes, with the alpha of the groups on the way.
#pragma once

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/scene/component.h"

namespace engine {

class Graphic : public Component {
 public:
  engine::Color Color() const { return color; }
  void SetColor(engine::Color newColor) {
    color = newColor;
    MarkChanged();
  }

  Asset<engine::Material> Material;  // none: the plain one
  bool TakesPointer = true;
  Insets PointerPadding;  // what its rectangle loses for the pointer; negative values widen it

  // Writes its shape, in the space of its rectangle. Called before drawing, when something has
  // changed.
  virtual void Build(Mesh& mesh) = 0;
  virtual const Texture* Picture() const { return nullptr; }

  // Its shape has to be built again: after its own properties, or the size of its rectangle, have
  // changed.
  void MarkChanged() { hasChanged = true; }
  void OnSizeChanged() override { MarkChanged(); }

  // For the canvas: the shape as it is now.
  const Mesh& Shape() {
    if (hasChanged) {
      hasChanged = false;
      shape.Clear();
      Build(shape);
    }
    return shape;
  }

 private:
  engine::Color color;
  Mesh shape;
  bool hasChanged = true;

  friend FIELDS_OF(Graphic, Component, color, Material, TakesPointer, PointerPadding)
};

}  // namespace engine
