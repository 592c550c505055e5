// The gallery's page of all bubbles, as the catalogue shows them.
#pragma once

#include "client/match/views/bubble_prefab.h"
#include "engine/time/task.h"

namespace game {

class CataloguePage : public engine::Component {
 public:
  void OnStarted() override;

 private:
  engine::Task<> show();

  engine::Ref<engine::SceneObject> world;  // pages stand beside it
  engine::Asset<client::BubblePrefab> bubble;
  int32_t columns = 8;

  friend FIELDS_OF(CataloguePage, Component, world, bubble, columns)
};

}  // namespace game
