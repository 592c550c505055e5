// What is seen on a canvas: images, labels, and whatever else draws within a UI rectangle. The
// canvas above it (canvas.h) collects the shapes.
#pragma once

#include "engine/draw/material.h"
#include "engine/draw/mesh.h"
#include "engine/scene/component.h"
#include "engine/scene/ui_object.h"

namespace engine {

class Graphic : public Component {
 public:
  engine::Color Color() const { return color; }
  void SetColor(engine::Color newColor) {
    color = newColor;
    shapeIsOld = true;
  }
  // Multiplies what is drawn without building it again; controls show their states with it.
  engine::Color Tint() const { return tint; }
  void SetTint(engine::Color newTint) { tint = newTint; }

  Asset<engine::Material> Material;  // none: the plain one
  bool TakesPointer = true;
  Insets PointerPadding;  // what its rectangle loses for the pointer; negative values widen it

  // Writes its shape, in the space of its rectangle. Called before drawing, when something has
  // changed.
  virtual void Build(Mesh& mesh) = 0;
  virtual const Texture* Picture() const { return nullptr; }

  // Its shape has to be built again. A change of its rectangle's size is noticed without this; one
  // of what it would like to be is told to MarkForLayout (layout.h).
  void MarkChanged() { shapeIsOld = materialIsOld = true; }

  // For the canvas: the shape as it is now, and what it is drawn with.
  const Mesh& Shape();
  const engine::Material* DrawnMaterial();

  void OnEnabled() override;
  void OnDisabled() override;
  void OnSizeChanged() override;

 private:
  engine::Color color;
  engine::Color tint;
  Mesh shape;
  Vector2 shapeSize;
  bool shapeIsOld = true;
  bool materialIsOld = true;
  Asset<engine::Material> modified;  // by others
  Asset<engine::Material> modifiedFrom;
  uint32_t modifiedAt = 0;

  friend FIELDS_OF(Graphic, Component, color, Material, TakesPointer, PointerPadding)
};

// A component beside a graphic that changes what it is drawn with. It is asked again after
// MarkChanged(), and when the graphic's own material is another one or has changed.
class IMaterialModifier {
 public:
  virtual ~IMaterialModifier() = default;
  virtual Asset<Material> GetModifiedMaterial(const Asset<Material>& base) = 0;
};

}  // namespace engine
