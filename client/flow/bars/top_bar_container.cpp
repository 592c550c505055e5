/*
 * Switches its object on or off with each loaded scene, by whether the scene's name is in the
 * list. The subscription lasts until OnDestroyed, so a later scene can switch the object on again.
 */
#include "client/flow/bars/top_bar_container.h"

#include <algorithm>

#include "engine/scene/scenes.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TopBarContainer)

void TopBarContainer::OnStarted() {
  Scenes::Loaded.Add(this, &TopBarContainer::onSceneLoaded);
  onSceneLoaded(Scenes::ActiveName());
}
void TopBarContainer::OnDestroyed() {
  Scenes::Loaded.Remove(this, &TopBarContainer::onSceneLoaded);
}

void TopBarContainer::onSceneLoaded(const std::string& name) {
  Object().SetActive(std::find(VisibleInScenes.begin(), VisibleInScenes.end(), name) !=
                     VisibleInScenes.end());
}

}  // namespace client
