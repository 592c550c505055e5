#pragma once

#include <vector>

#include "client/meta/game_modes/simple_game_mod_view.h"

namespace client {

// A row of game mods; without any nothing is seen.
class MultipleSimpleGameModView : public Component {
 public:
  void Set(const std::vector<GameModDefinition>& gameModDefinitions);

 private:
  void ClearState();

  Asset<SimpleGameModView> gameModeViewPrefab;
  Ref<SceneObject> rootObject;
  Ref<UiObject> viewsContainer;
  std::vector<Ref<SimpleGameModView>> views;

  friend FIELDS_OF(MultipleSimpleGameModView, Component, gameModeViewPrefab, rootObject,
                   viewsContainer)
};

}  // namespace client
