// Keeps a view for each bubble of the running match. There is one in the scene.
//
//   if (EntityVisual* view = updater->FindView(bubble.entity)) ...
#pragma once

#include <unordered_map>

#include "client/match/views/entity_visual.h"

namespace simulation {
class Frame;
}

namespace client {

class BubbleView;

class EntityVisualUpdater : public Component {
 public:
  // None for entities that aren't shown.
  EntityVisual* FindView(lockstep::EntityHandle entity) const;

  void OnCreated() override;

 private:
  void update(lockstep::MatchSimulation& game);
  void show(lockstep::MatchSimulation& game, lockstep::EntityHandle entity);
  void remove(lockstep::MatchSimulation& game, EntityVisual& view);

  Asset<EntityVisual> bubble;   // the template of all bubbles
  Ref<SceneObject> viewsParent;  // where they go

  struct Shown {
    Ref<EntityVisual> View;
    lockstep::EntityHandle Entity;
  };
  std::vector<Shown> views;  // by the entity's index

  friend FIELDS_OF(EntityVisualUpdater, Component, bubble, viewsParent)
};

}  // namespace client
