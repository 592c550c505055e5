// The place where a match is played: walls that never move, and the entities that are there from
// the start.
//
//   {"class": "SimMap", "id": "...",
//    "StaticColliders": [{"Center": {"X": 0, "Y": 9}, "Size": {"X": 12, "Y": 1}, "Asset": "ceiling"}],
//    "Entities": [{"Components": [{"class": "Pose3D"}, {"class": "Launcher"}]}]}
#pragma once

#include <vector>

#include "lockstep/data/entity_template.h"
#include "lockstep/math/fixed_vector.h"

namespace lockstep {

// A wall: a box along the axes.
struct StaticCollider2D {
  FixedVector2 Center;
  FixedVector2 Size;
  int32_t Layer = 6;
  AssetUid Asset;  // what the rules know of it

  void OnRead() const;
};
FIELDS(StaticCollider2D, Center, Size, Layer, Asset)

struct MapEntity {
  std::vector<ComponentTemplate> Components;
};
FIELDS(MapEntity, Components)

struct SimMap : SimAsset {
  std::vector<StaticCollider2D> StaticColliders;
  std::vector<MapEntity> Entities;  // made in this order; they may refer to each other
};
FIELDS_OF(SimMap, SimAsset, StaticColliders, Entities)

void CreateMapEntities(FrameCore& f, const SimMap& map);

}  // namespace lockstep
