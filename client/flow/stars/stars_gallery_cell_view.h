/*
 * Declares a gallery cell that can be given its star by Init after it has been created. The button
 * is wired once in OnCreated, and Init can be called again for another star without adding a
 * second handler.
 */
#pragma once

#include <string>

#include "client/flow/carousel/booster_trophies_cost_display.h"
#include "client/flow/stars/star_level_bar_view.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

// One star in the gallery.
class StarsGalleryCellView : public Component {
 public:
  // Carries the star, so one handler can serve many cells.
  Event<BoosterType> GalleryButtonClicked;

  // Takes the values for both looks; experience, maxExperience and level are ignored for a locked
  // star, and trophiesToUnlock for an unlocked one.
  void Init(BoosterType booster, const Asset<Sprite>& starSprite, bool isLocked,
            const std::string& quantity, int experience, int maxExperience, int level,
            int trophiesToUnlock);
  void SetLockedState(bool isLocked);
  // Takes text, not a number, so the caller decides how the quantity is written.
  void SetBoosterQuantity(const std::string& quantity);
  void SetStarImage(const Asset<Sprite>& sprite) { starImage->SetSprite(sprite); }
  void SetBoosterTrophiesToUnlock(int trophies) { trophiesToUnlockText->SetTrophiesCost(trophies); }
  void SetBoosterProgress(int experience, int maxExperience, int level) {
    starProgress->Set(experience, maxExperience, level);
  }

  void OnCreated() override;

 private:
  Ref<DefaultButton> button;
  Ref<Image> starImage;
  Ref<SceneObject> lockedContent;
  Ref<Label> quantityText;
  std::string quantityFormat = "{0}";
  Ref<BoosterTrophiesCostDisplay> trophiesToUnlockText;
  Ref<StarLevelBarView> starProgress;
  // Value-initialized until Init sets it, which is what a click before then would report.
  BoosterType star{};

  friend FIELDS_OF(StarsGalleryCellView, Component, button, starImage, lockedContent, quantityText,
                   quantityFormat, trophiesToUnlockText, starProgress)
};

}  // namespace client
