/*
 * Fills a grid with one cell per star configuration and passes taps on as events. Init walks two
 * parallel lists and instantiates the cell prefab under the grid, and InitStarButton joins each
 * configuration with what the dynamic game data says about that star. The data is read once, when
 * the cell is made.
 */
#include "client/flow/stars/stars_gallery_view.h"

#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "simulation/schema/enums.h"

namespace client {

REGISTER_TYPE(StarsGalleryView)

void StarsGalleryView::Init(const std::vector<BoosterConfig>& boosterConfigs,
                            const std::vector<Asset<Sprite>>& boosterSprites) {
  // Both lists are read by the same index, so boosterSprites must be at least as long as
  // boosterConfigs.
  for (size_t i = 0; i < boosterConfigs.size(); ++i)
    InitStarButton(Instantiate(starCellViewPrefab, &grid->Object()), boosterConfigs[i],
                   boosterSprites[i]);
  goBackButton->ClickAction.Add(this, &StarsGalleryView::OnGoBackButtonClicked);
}

void StarsGalleryView::InitStarButton(StarsGalleryCellView& starGalleryButton,
                                      const BoosterConfig& boosterConfig,
                                      const Asset<Sprite>& boosterSprite) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  // The result is unwrapped unchecked, so configurations with an unknown Type have to be filtered
  // out before Init.
  const BoosterType star = base::Parse<BoosterType>(boosterConfig.Type).value();
  starGalleryButton.GalleryButtonClicked.Add(this, &StarsGalleryView::OnStarClicked);

  // Without an entry in the inventory it counts as locked, and has no level.
  const BoosterInventoryState* owned = data.GetBoosterInventoryState(star);
  const BoosterInventoryState state = owned ? *owned : BoosterInventoryState();
  // Progressions are looked up by the level as text. Without one the experience target is 0.
  const auto* progression =
      owned ? data.GetBoosterLevelProgression(std::to_string(state.Level)) : nullptr;
  starGalleryButton.Init(star, boosterSprite, !owned || data.IsBoosterLocked(star),
                         std::to_string(state.Quantity), state.Experience,
                         progression ? progression->ExpTarget : 0, state.Level,
                         boosterConfig.TrophiesNeeded);
}

}  // namespace client
