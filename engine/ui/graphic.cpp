/*
 * Caches a graphic's mesh and material until a mark or a compared value shows that they are old.
 */
#include "engine/ui/graphic.h"

#include "engine/ui/layout.h"

namespace engine {

void Graphic::OnEnabled() {
  MarkChanged();
  MarkForLayout(Rect());
}

void Graphic::OnDisabled() { MarkForLayout(Rect()); }
void Graphic::OnSizeChanged() { MarkForLayout(Rect()); }

const Mesh& Graphic::Shape() {
  const Vector2 size = Rect().Size();
  if (shapeIsOld || size != shapeSize) {
    // Cleared before Build, so that a mark set during Build holds for the next call.
    shapeIsOld = false;
    shapeSize = size;
    shape.Clear();
    Build(shape);
  }
  return shape;
}

const Material* Graphic::DrawnMaterial() {
  const uint32_t changes = Material ? Material->Changes : 0;
  if (materialIsOld || Material != modifiedFrom || changes != modifiedAt) {
    materialIsOld = false;
    modifiedFrom = Material;
    modifiedAt = changes;
    modified = Material;
    // Running modifiers form a chain in component order: each gets the result of the one before,
    // the first a new material if there is none.
    for (Component* component : Object().Components())
      if (auto* modifier = dynamic_cast<IMaterialModifier*>(component);
          modifier && component->IsRunning())
        modified =
            modifier->GetModifiedMaterial(modified ? modified : MakeAsset<engine::Material>());
  }
  return modified.Get();
}

}  // namespace engine
