/*
 * Builds a row of mod views anew on each Set: the old ones are destroyed, then the prefab is
 * instantiated once for each definition, in the order given.
 */
#include "client/meta/game_modes/multiple_simple_game_mod_view.h"

#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MultipleSimpleGameModView)

void MultipleSimpleGameModView::Set(const std::vector<GameModDefinition>& gameModDefinitions) {
  ClearState();
  for (const GameModDefinition& mod : gameModDefinitions) {
    SimpleGameModView& view = Instantiate(gameModeViewPrefab, viewsContainer);
    view.Set(mod.Icon, mod.Name, mod.Description);
    views.push_back(view);
  }
  rootObject->SetActive(!gameModDefinitions.empty());
}

void MultipleSimpleGameModView::ClearState() {
  // The test comes before the decrement, so the unsigned index never wraps inside the body.
  for (size_t i = views.size(); i-- > 0;)
    if (views[i]) views[i]->Object().Destroy();
  views.clear();
}

}  // namespace client
