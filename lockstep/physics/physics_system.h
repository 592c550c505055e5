// Moves the bodies of a match, once a tick and before everything else:
//
//   integrate > find contacts > tell the systems (physics_callbacks.h) > respond
//
// Circles meet circles and the walls of the map. However fast a body is, it stays within its walls.
#pragma once

#include "lockstep/frame/list.h"
#include "lockstep/systems/system_core.h"

namespace lockstep {

// Two that touched in the last step.
struct TouchingPair {
  EntityHandle Entity;
  EntityHandle Other;           // none for a wall
  int32_t StaticCollider = -1;  // the wall's place in the map
  FrameBool IsTrigger;

  bool operator==(const TouchingPair&) const = default;
};
LOCKSTEP_FIELDS(TouchingPair, 23, Entity, Other, StaticCollider, IsTrigger)

// The physics' memory from one tick to the next. A singleton.
struct PhysicsContacts {
  FrameListHandle<TouchingPair> PairsPtr;
};
LOCKSTEP_FIELDS(PhysicsContacts, 29, PairsPtr)

class PhysicsSystem2D : public SystemCore {
  void Init(FrameCore&) override {}
  void Enabled(FrameCore&) override {}
  void Disabled(FrameCore&) override {}
  void Tick(FrameCore& f) override;
};

}  // namespace lockstep
