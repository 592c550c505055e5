/*
 * Fills a star's page from one set of properties and turns button clicks into the view's request
 * events. Set does the whole page, and the smaller setters it uses can be called alone to refresh
 * parts after an upgrade. Whether the star is locked decides which buttons are visible and which
 * of them raise anything.
 */
#include "client/flow/stars/star_stats_view.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StarStatsView)

void StarStatsView::Set(const Properties& properties) {
  const BoosterInventoryState& state = properties.BoosterState;
  SetCatlWalkView(properties.BoosterPreviewConfig);
  SetHealth(properties.BoosterPowerConfig.Health);
  SetAttack(properties.BoosterPowerConfig.Attack);
  SetStarProgressView(state.Experience, properties.BoosterMaxExperience, state.Level,
                      properties.IsUpgradeable);
  SetBoosterQuantityIcon(properties.BoosterIcon);
  SetBoosterQuantityLabel(state.Quantity);
  UpdateButtonsState(properties.IsLocked, properties.IsUpgradeable);
  // A locked star that the store doesn't offer keeps its buy button visible but disabled.
  buyButton->SetInteractable(properties.IsForSale);
}

void StarStatsView::SetCatlWalkView(const BoosterPreviewConfig& boosterPreviewConfig) {
  nameLabel->SetText(boosterPreviewConfig.SimpleName);
  // Picks at random, so the same star may pose differently each time.
  boosterPreview->SetCatwalkPrefab(
      boosterPreviewConfig.CatwalkCollection.GetRandom(CatwalkType::Menu));
}

// The bar and the upgrade button change together, since new experience or a new level can also
// change whether an upgrade is possible.
void StarStatsView::SetStarProgressView(int boosterExperience, int boosterMaxExperience,
                                        int boosterLevel, bool isUpgradeable) {
  starProgressView->Set(boosterExperience, boosterMaxExperience, boosterLevel);
  UpdateUpgradeButtonState(isUpgradeable);
}

void StarStatsView::SetBoosterQuantityLabel(int quantity) {
  quantityLabel->SetText(StringExtensions::Format(quantityFormatting, quantity));
}

void StarStatsView::UpdateUpgradeButtonState(bool isUpgradeable) {
  upgradeButton->SetText(isUpgradeable ? upgradeUnlockedText : upgradeLockedText);
  upgradeButton->SetInteractable(isUpgradeable);
}

void StarStatsView::UpdateButtonsState(bool isBoosterLocked, bool isUpgradeable) {
  // Select and buy exclude each other: a locked star can be bought, an unlocked one selected.
  selectStarButton->Object().SetActive(!isBoosterLocked);
  buyButton->Object().SetActive(isBoosterLocked);
  UpdateUpgradeButtonState(isUpgradeable);

  // Clears before adding, so repeated calls don't make one click raise a request twice. The event
  // is captured by reference, which holds because it is a member of this same view.
  const auto listen = [this](DefaultButton& button, Event<>& request, bool isUsed = true) {
    button.ClickAction.Clear();
    if (isUsed) button.ClickAction.Add(this, [&request] { request.Raise(); });
  };
  listen(*buyButton, RequestBoosterPurchase, isBoosterLocked);
  listen(*selectStarButton, RequestSelectStar, !isBoosterLocked);
  // A locked star's upgrade button raises nothing, even if it is passed as upgradeable.
  listen(*upgradeButton, RequestUpgradeBooster, !isBoosterLocked);
  listen(*goBackButton, RequestGoBack);
}

}  // namespace client
