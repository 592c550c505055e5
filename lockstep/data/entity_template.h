// A kind of entity as a data file: the components that each new one gets.
//
//   {"class": "EntityTemplate", "id": "...", "Components": [
//     {"class": "Bubble"}, {"class": "Pose2D"}, {"class": "BodyCollider2D", "Radius": 0.45}]}
//
//   EntityHandle bubble = Create(f, *f.FindAsset(config.EntityPrototype));
#pragma once

#include <vector>

#include "lockstep/data/asset_directory.h"
#include "lockstep/data/component_template.h"

namespace lockstep {

struct EntityTemplate : SimAsset {
  std::vector<ComponentTemplate> Components;
};
FIELDS_OF(EntityTemplate, SimAsset, Components)

// A new entity with all of them, each announced like any other.
EntityHandle Create(FrameCore& f, const EntityTemplate& prototype);

}  // namespace lockstep
