/*
 * Fills the popup with title, countdown, reward models and price of the offer it is opened with.
 * Its parts are used without a check, so the template must have them all.
 */
#include "client/meta/store/single_item_store_stage_popup.h"

#include "client/meta/store/no_purchases.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SingleItemStoreStagePopup)

void SingleItemStoreStagePopup::SetUserObject(const std::any& userObject) {
  if (const auto* given = RecordOf<Properties>(userObject)) properties = *given;
  if (!properties) return;
  const StoreItem& item = properties->Item;
  const int64_t end = properties->OfferEndTimeStampMilliseconds;
  popupContainer->SetTitle(item.Text);
  // An end of 0 means that the offer doesn't run out: the countdown is hidden and isn't started.
  countdownContainer->SetActive(end > 0);
  if (end > 0) countdownController->Set(end, {});
  stageItemSetter->SetItems(StoreStageItemSetter::ItemsOf(item.Reward.Rewards));
  priceLabel->SetText(item.Price);
  buyButton->ClickAction.Add(this, [] { ShowNoPurchases(); });
}

}  // namespace client
