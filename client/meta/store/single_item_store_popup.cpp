/*
 * Fills an offer's popup from the Properties it is opened with and puts a notice behind its buy
 * button. Parts that the template lacks are skipped one by one. The portrait follows the booster
 * type set in the popup, not the rewards of the item.
 */
#include "client/meta/store/single_item_store_popup.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/meta/store/no_purchases.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SingleItemStorePopup)

void SingleItemStorePopup::SetUserObject(const std::any& userObject) {
  // If no Properties are found in it, the earlier ones stay; if there are none yet, nothing is
  // filled in.
  if (const auto* given = RecordOf<Properties>(userObject)) properties = *given;
  if (!properties) return;
  const StoreItem& item = properties->Item;
  // An empty header or text leaves the template's own words standing.
  if (headerLabel && !item.Header.empty()) headerLabel->SetText(item.Header);
  if (textLabel && !item.Text.empty()) textLabel->SetText(item.Text);
  // Without an old price the whole container goes, not just the number in it.
  if (oldPriceContainer) oldPriceContainer->SetActive(!item.OldPrice.empty());
  if (oldPriceLabel) oldPriceLabel->SetText(item.OldPrice);
  if (countdownController) countdownController->Set(properties->OfferEndTimeStampMilliseconds, {});
  if (rewardsView) rewardsView->Bind(item.Reward.Rewards);
  if (variantView) variantView->SetVariantIndex(item.ViewVariant);
  if (catwalkPortrait) showPortrait();
  if (priceLabel) priceLabel->SetText(item.Price);
  if (buyButton) buyButton->ClickAction.Add(this, [] { ShowNoPurchases(); });
}

void SingleItemStorePopup::showPortrait() {
  const BubbleSet& bubbles = ServiceLocator::BubbleSetService().BubbleSet();
  // Between matches the catalogue knows the characters only by their previews.
  const BubbleConfig* bubble = bubbles.BubbleDef(catwalkBoosterType);
  // Either source gives a collection, from which one entry of the wanted type is picked at random.
  const CatwalkCollection& catwalks =
      bubble ? bubble->Catwalk : bubbles.BoosterPreviewConfig(catwalkBoosterType).CatwalkCollection;
  catwalkPortrait->SetCatwalkPrefab(catwalks.GetRandom(catwalkType));
}

}  // namespace client
