/*
 * Fills the view of one mod and switches it on, which also undoes an earlier Hide; rootObject must
 * be there, while the labels and the icon are optional.
 */
#include "client/meta/game_modes/simple_game_mod_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SimpleGameModView)

void SimpleGameModView::Set(const Asset<Sprite>& icon, const std::string& title,
                            const std::string& description) {
  rootObject->SetActive(true);
  if (gameModName) gameModName->SetText(title);
  if (gameModDescription) gameModDescription->SetText(description);
  if (gameModIcon) gameModIcon->SetSprite(icon);
}

}  // namespace client
