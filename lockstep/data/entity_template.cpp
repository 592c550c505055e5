/*
 * Makes an entity from a template, adding the components in listed order; reference 1 is the
 * entity itself.
 */
#include "lockstep/data/entity_template.h"

namespace lockstep {

ASSET_CLASS(EntityTemplate)

EntityHandle Create(FrameCore& f, const EntityTemplate& prototype) {
  const EntityHandle entity = f.Create();
  for (const ComponentTemplate& component : prototype.Components)
    component.AddToEntity(f, entity, {entity});
  return entity;
}

}  // namespace lockstep
