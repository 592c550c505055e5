/*
 * Fills previews with sample content at creation, so the view to be filled must already be on the
 * same object: both methods use it without a check.
 */
#include "apps/game/preview_pages.h"

#include "client/flow/menu/main_menu_view.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(ShownCatwalk)
REGISTER_TYPE(ShownMainMenu)

void ShownCatwalk::OnCreated() {
  Object().Find<client::Render3DAs2D>()->SetCatwalkPrefab(catwalk, nullptr, flip);
}

void ShownMainMenu::OnCreated() {
  client::BoosterPreviewConfig sample;
  sample.SimpleName = "Pip";
  sample.CatwalkCollection.Catwalks[client::CatwalkType::Menu] = {"Sample"};
  Object().Find<client::MainMenuView>()->Init(sample);
}

}  // namespace game
