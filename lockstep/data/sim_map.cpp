/*
 * Rejects walls outside the allowed range and puts a map's entities into a frame.
 */
#include "lockstep/data/sim_map.h"

namespace lockstep {

ASSET_CLASS(SimMap)

void StaticCollider2D::OnRead() const {
  // The limit itself passes: 10000 is allowed, anything beyond it is not.
  const auto isFar = [](FixedPoint value) { return FixedMath::Abs(value) > 10'000; };
  if (isFar(Center.X) || isFar(Center.Y) || isFar(Size.X) || isFar(Size.Y))
    throw base::Error("a wall lies within 10000 to each side, and is no larger");
  if (Size.X <= 0 || Size.Y <= 0) throw base::Error("a wall has a Size above 0");
  if (Layer < 0 || Layer > 31) throw base::Error("a Layer is a number from 0 to 31");
}

void CreateMapEntities(FrameCore& f, const SimMap& map) {
  std::vector<EntityHandle> entities;
  // All entities exist before the first component is added, so a component of entity 0 can refer
  // to entity 5.
  for (size_t i = 0; i < map.Entities.size(); ++i) entities.push_back(f.Create());
  for (size_t i = 0; i < map.Entities.size(); ++i)
    for (const ComponentTemplate& component : map.Entities[i].Components)
      component.AddToEntity(f, entities[i], {entities[i], entities});
}

}  // namespace lockstep
