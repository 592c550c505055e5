/*
 * Connects the two buttons of the menu and shows a booster's figure and name.
 */
#include "client/flow/menu/main_menu_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MainMenuView)

void MainMenuView::Init(const BoosterPreviewConfig& boosterPreviewConfig) {
  // Init may run again for another booster; removing first keeps one click from being reported
  // twice.
  starsGalleryButton->ClickAction.Remove(this, &MainMenuView::OpenStarsGallery);
  starsGalleryButton->ClickAction.Add(this, &MainMenuView::OpenStarsGallery);
  playButton->OnClick.Remove(this, &MainMenuView::StartGame);
  playButton->OnClick.Add(this, &MainMenuView::StartGame);

  // Picks at random on each Init, so the same booster can get a different catwalk.
  boosterPreview->SetCatwalkPrefab(
      boosterPreviewConfig.CatwalkCollection.GetRandom(CatwalkType::Menu));
  boosterNameText->SetText(boosterPreviewConfig.SimpleName);
}

}  // namespace client
