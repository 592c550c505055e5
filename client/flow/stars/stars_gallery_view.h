/*
 * Declares the view that shows stars as a grid of cells and turns taps into events, which leaves
 * the navigation to its listeners.
 */
#pragma once

#include <vector>

#include "client/flow/stars/stars_gallery_cell_view.h"
#include "engine/ui/grid_group.h"
#include "protocol/game_config.h"

namespace client {

// All stars in a grid.
class StarsGalleryView : public Component {
 public:
  // Carries the star whose cell was tapped.
  Event<BoosterType> RequestStarStats;
  Event<> RequestGoBack;

  // A picture for each configuration.
  void Init(const std::vector<BoosterConfig>& boosterConfigs,
            const std::vector<Asset<Sprite>>& boosterSprites);

 private:
  void InitStarButton(StarsGalleryCellView& starGalleryButton, const BoosterConfig& boosterConfig,
                      const Asset<Sprite>& boosterSprite);
  void OnStarClicked(BoosterType star) { RequestStarStats.Raise(star); }
  void OnGoBackButtonClicked() { RequestGoBack.Raise(); }

  // Init uses these three references without a null check, so they have to be set before it runs.
  Ref<GridGroup> grid;
  Asset<StarsGalleryCellView> starCellViewPrefab;
  Ref<DefaultButton> goBackButton;

  friend FIELDS_OF(StarsGalleryView, Component, grid, starCellViewPrefab, goBackButton)
};

}  // namespace client
