// What the player sees of one entity of the match. The updater makes it from a template, binds it to
// its entity, and hands it the entity's pose with each update.
#pragma once

#include "client/match/views/entity_pose.h"
#include "client/names.h"
#include "engine/scene/event.h"
#include "engine/scene/scene_object.h"
#include "lockstep/frame/handles.h"

namespace lockstep {
class MatchSimulation;
}

namespace client {

class EntityVisual : public Component {
 public:
  // Whom it shows; none until it is bound.
  lockstep::EntityHandle EntityHandle;
  // The updater then leaves it in the scene when its entity has gone: it ends by itself.
  bool ManualDisposal = false;

  // Templates wire what is to follow.
  Event<lockstep::MatchSimulation&> OnEntityInstantiated, OnEntityDestroyed;

  // In the latest predicted frame; nothing is interpolated.
  virtual void ApplyTransform(const EntityPose& pose);
  // Whether it still fits its entity. If not, OnEntityInstantiated comes again: after a rollback the
  // same entity may be something else.
  virtual bool ShowsItsEntity(const lockstep::MatchSimulation& /*game*/) const { return true; }

 private:
  friend FIELDS_OF(EntityVisual, Component, ManualDisposal, OnEntityInstantiated, OnEntityDestroyed)
};

// Stands in the scene and is the launcher's: it follows its place, but turns by itself.
class LauncherEntityVisual : public EntityVisual {
 public:
  void AfterUpdate() override;

 private:
  friend FIELDS_OF(LauncherEntityVisual, EntityVisual)
};

}  // namespace client
