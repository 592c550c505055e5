// Keeps a view for each bubble of the running match. There is one in the scene.
//
//   if (EntityVisual* view = updater->FindView(bubble.entity)) ...
//
// It stands before all else that hears of the match: views are there when events come.
#pragma once

#include <vector>

#include "client/match/views/entity_visual.h"
#include "engine/data/asset.h"
#include "lockstep/session/simulation_callbacks.h"

namespace client {

class EntityVisualUpdater : public Component {
 public:
  // None for entities that aren't shown.
  EntityVisual* FindView(lockstep::EntityHandle entity) const;

  void OnCreated() override;

 private:
  struct Shown {
    lockstep::EntityHandle Entity;
    Ref<EntityVisual> View;
    bool HasFailed = false;  // that was logged
  };

  void handleUpdateView(const lockstep::CallbackUpdateView& update);
  void handleGameStarted(const lockstep::CallbackGameStarted& start);
  void show(lockstep::MatchSimulation& game, Shown& shown);
  void remove(lockstep::MatchSimulation& game, Shown& shown);
  // Calls what views do themselves: one that fails must not hold back the others, or the events.
  template <class Call>
  void attempt(Shown& shown, Call&& call);

  Asset<EntityVisual> bubble;    // the template of all bubbles
  Ref<SceneObject> viewsParent;  // where they stand
  std::vector<Shown> views;      // by the index of their entity

  friend FIELDS_OF(EntityVisualUpdater, Component, bubble, viewsParent)
};

}  // namespace client
