/*
 * Fills the store's entries for coins, deals and stage offers, and says what a tap on them or on
 * the invitation does. Each Bind calls the base one first, which keeps the item and the page, and
 * then sets labels, pictures and buttons from the item. The entries with a price answer a tap with
 * a notice, the invitation with an event. These taps don't call the base OnClick, so they don't
 * make the page busy.
 */
#include "client/meta/store/offer_item_views.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/formatting_utils.h"
#include "client/match/bubble_set.h"
#include "client/meta/store/no_purchases.h"
#include "client/meta/store/wrapped_index.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client {

REGISTER_TYPE(CoinsStoreItemView)
REGISTER_TYPE(DealStoreItemView)
REGISTER_TYPE(StageStoreItemView)
REGISTER_TYPE(InviteFriendStoreItemView)

namespace {

// The first one for a key that isn't there.
template <class Table>
Asset<Sprite> PictureIn(const Table& pictures, const std::string& key) {
  // An empty table gives null, so begin() is read only where there is an entry.
  if (const Asset<Sprite>* found = pictures.Find(key)) return *found;
  return pictures.empty() ? nullptr : pictures.begin()->second;
}

// Looks at the first reward only. With no rewards, or with something else in front of the coins,
// it gives null and the Coins label stays blank.
const CoinsReward* GetCoinsReward(const StoreItem& item) {
  const RewardList& rewards = item.Reward.Rewards;
  return rewards.empty() ? nullptr : dynamic_cast<const CoinsReward*>(rewards[0].get());
}

}  // namespace

void CoinsStoreItemView::OnClick() { ShowNoPurchases(); }
void DealStoreItemView::OnClick() { ShowNoPurchases(); }
void StageStoreItemView::OnClick() { ShowNoPurchases(); }
void InviteFriendStoreItemView::OnClick() { EventBus::OnShareInviteLinkRequested.Raise(); }

void CoinsStoreItemView::Bind(const StoreItem& item, StoreScreen* newParent) {
  StoreItemView::Bind(item, newParent);
  Price->SetText(item.Price);
  const CoinsReward* coins = GetCoinsReward(item);
  Coins->SetText(coins ? FormattingUtils::FormatCoins(coins->Quantity, true) : "");
  Icon->SetSprite(
      PictureIn(ServiceLocator::BubbleSetService().BubbleSet().CoinPackIcons, item.Icon));
}

void DealStoreItemView::Bind(const StoreItem& item, StoreScreen* newParent) {
  StoreItemView::Bind(item, newParent);
  Price->SetText(item.Price);
  Background->SetSprite(PictureIn(PackSprites, item.Icon));
  // A deal that is no longer available keeps its place in the row, with a dead button and the
  // SoldOut mark.
  Button->SetInteractable(item.Available);
  RewardListView->Bind(item.Reward.Rewards);
  SoldOut->SetActive(!item.Available);
}

void StageStoreItemView::Bind(const StoreItem& item, StoreScreen* newParent) {
  StoreItemView::Bind(item, newParent);
  // ViewVariant may be larger than the list: with 3 backgrounds, variant 3 shows the first again.
  // An empty list has no valid index, so the background is then left alone.
  if (!backgroundVariants.empty())
    background->SetBackgroundSprite(
        backgroundVariants[WrappedIndex(item.ViewVariant, backgroundVariants.size())]);
  badge->SetActive(!item.Badge.empty());
  if (!item.Badge.empty()) badgeLabel->SetText(item.Badge);
  titleLabel->SetText(item.Text);
  priceLabel->SetText(item.Price);
  button->SetInteractable(item.Available);
  stageItemSetter->SetItems(StoreStageItemSetter::ItemsOf(item.Reward.Rewards));
}

}  // namespace client
