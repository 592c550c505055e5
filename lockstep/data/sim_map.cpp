#include "lockstep/data/sim_map.h"

namespace lockstep {

ASSET_CLASS(SimMap)

void CreateMapEntities(FrameCore& f, const SimMap& map) {
  std::vector<EntityHandle> entities;
  for (size_t i = 0; i < map.Entities.size(); ++i) entities.push_back(f.Create());
  for (size_t i = 0; i < map.Entities.size(); ++i)
    for (const ComponentTemplate& component : map.Entities[i].Components)
      component.AddToEntity(f, entities[i], {entities[i], entities});
}

}  // namespace lockstep
