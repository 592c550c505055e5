/*
 * Declares the page of one star as a passive view: the owner passes in what to show and subscribes
 * to the requests. It looks up no game data itself, so the owner must call the setters again when
 * the star changes.
 */
#pragma once

#include <string>

#include "client/flow/stars/star_level_bar_view.h"
#include "client/match/booster_preview_config.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "protocol/game_config.h"
#include "protocol/user_data.h"

namespace client {

// The page of one star.
class StarStatsView : public Component {
 public:
  // What Set needs for a complete page, gathered by the owner beforehand.
  struct Properties {
    // The type is qualified because the member has the same name and would otherwise hide it
    // within the struct.
    client::BoosterPreviewConfig BoosterPreviewConfig;
    Asset<Sprite> BoosterIcon;
    BoosterInventoryState BoosterState;
    protocol::Models::BoosterPowerConfig BoosterPowerConfig;
    // The target for the current level; 0 shows a full bar.
    int BoosterMaxExperience = 0;
    bool IsLocked = false;
    // Drives both the text of the upgrade button and whether it can be pressed.
    bool IsUpgradeable = false;
    bool IsForSale = true;  // if it is locked
  };

  // Raised on click only. The view doesn't disarm itself, so a handler that must run once has to
  // remove itself.
  Event<> RequestGoBack, RequestBoosterPurchase, RequestSelectStar, RequestUpgradeBooster;

  void Set(const Properties& properties);
  void SetStarProgressView(int boosterExperience, int boosterMaxExperience, int boosterLevel,
                           bool isUpgradeable);
  // Replaces the click handlers of the four buttons, so a handler added to them from elsewhere is
  // lost.
  void UpdateButtonsState(bool isBoosterLocked, bool isUpgradeable);
  // Changes the look of the button, not its click handler, which UpdateButtonsState sets.
  void UpdateUpgradeButtonState(bool isUpgradeable);
  // Also sets the name, which comes from the same preview config.
  void SetCatlWalkView(const BoosterPreviewConfig& boosterPreviewConfig);
  void SetHealth(int health) { healthLabel->SetText(std::to_string(health)); }
  void SetAttack(int attack) { attackLabel->SetText(std::to_string(attack)); }
  void SetBoosterQuantityLabel(int quantity);
  void SetBoosterQuantityIcon(const Asset<Sprite>& icon) { quantityImage->SetSprite(icon); }

 private:
  Ref<DefaultButton> goBackButton, selectStarButton, buyButton, upgradeButton;
  std::string upgradeLockedText = "Locked";
  std::string upgradeUnlockedText = "Upgrade";
  Ref<Label> nameLabel, attackLabel, healthLabel, quantityLabel;
  // {0} is replaced by the quantity, so text can be put around the number without touching the
  // code.
  std::string quantityFormatting = "{0}";
  Ref<Image> quantityImage;
  Ref<StarLevelBarView> starProgressView;
  Ref<Render3DAs2D> boosterPreview;

  friend FIELDS_OF(StarStatsView, Component, goBackButton, selectStarButton, buyButton,
                   upgradeButton, upgradeLockedText, upgradeUnlockedText, nameLabel, attackLabel,
                   healthLabel, quantityLabel, quantityFormatting, quantityImage, starProgressView,
                   boosterPreview)
};

}  // namespace client
