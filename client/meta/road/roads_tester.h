#pragma once

#include "client/names.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

// For developers: more trophies on this device alone, to see the road move.
class RoadsTester : public Component {
 public:
  void AddProgress();
  void AddTrophyRoadProgress(LegacyModulesData& modules) const;
  static void Describe(Type<RoadsTester>& type);

 private:
  int trophyRoadStep = 30;

  friend FIELDS_OF(RoadsTester, Component, trophyRoadStep)
};

}  // namespace client
