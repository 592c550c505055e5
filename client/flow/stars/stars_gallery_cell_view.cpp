/*
 * Shows one star in the gallery and reports a click with the star it stands for. Init first
 * switches between the locked and unlocked parts, then fills in the one that is visible.
 */
#include "client/flow/stars/stars_gallery_cell_view.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StarsGalleryCellView)

void StarsGalleryCellView::OnCreated() {
  // The star is read at the time of the click, so the handler can be added before Init has set it.
  button->ClickAction.Add(this, [this] { GalleryButtonClicked.Raise(star); });
}

void StarsGalleryCellView::Init(BoosterType booster, const Asset<Sprite>& starSprite, bool isLocked,
                                const std::string& quantity, int experience, int maxExperience,
                                int level, int trophiesToUnlock) {
  star = booster;
  SetLockedState(isLocked);
  SetBoosterQuantity(quantity);
  SetStarImage(starSprite);
  // A locked star shows the trophies it needs, and an unlocked one its progress.
  if (isLocked)
    SetBoosterTrophiesToUnlock(trophiesToUnlock);
  else
    SetBoosterProgress(experience, maxExperience, level);
}

void StarsGalleryCellView::SetLockedState(bool isLocked) {
  quantityText->Object().SetActive(!isLocked);
  starProgress->Object().SetActive(!isLocked);
  lockedContent->SetActive(isLocked);
}

void StarsGalleryCellView::SetBoosterQuantity(const std::string& quantity) {
  quantityText->SetText(StringExtensions::Format(quantityFormat, quantity));
}

}  // namespace client
