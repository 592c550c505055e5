// Items of the store that cost money, and the invitation. Without payment, a tap says so.
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/meta/rewards/reward_list_view.h"
#include "client/meta/store/store_item_view.h"
#include "client/meta/store/store_stage_item_setter.h"
#include "client/presentation/background/compound_background.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

// Shows the amount from the item's first reward, if that is coins. The picture comes from the
// bubble set's table, not from a field of this view.
class CoinsStoreItemView : public StoreItemView {
 public:
  void OnClick() override;
  void Bind(const StoreItem& item, StoreScreen* newParent) override;

 private:
  Ref<Label> Coins, Price;
  Ref<Image> Icon;

  friend FIELDS_OF(CoinsStoreItemView, StoreItemView, Coins, Price, Icon)
};

// Lists all rewards of the item and stays visible when it is sold out. Its pictures, unlike those
// for coins, belong to the view itself.
class DealStoreItemView : public StoreItemView {
 public:
  void OnClick() override;
  void Bind(const StoreItem& item, StoreScreen* newParent) override;

 private:
  Ref<Label> Price;
  Ref<Image> Background;
  // Looked up by the item's Icon; an unknown key shows the first entry.
  EngineSerializedDictionary<std::string, Asset<Sprite>> PackSprites;
  Ref<DefaultButton> Button;
  // The member has the same name as its type, so the type must be qualified here.
  Ref<client::RewardListView> RewardListView;
  Ref<SceneObject> SoldOut;

  friend FIELDS_OF(DealStoreItemView, StoreItemView, Price, Background, PackSprites, Button,
                   RewardListView, SoldOut)
};

// Its rewards stand as models on a small stage.
class StageStoreItemView : public StoreItemView {
 public:
  void OnClick() override;
  void Bind(const StoreItem& item, StoreScreen* newParent) override;

 private:
  Ref<Label> priceLabel, titleLabel;
  Ref<DefaultButton> button;
  Ref<StoreStageItemSetter> stageItemSetter;
  // The item's ViewVariant picks one and starts over behind the last.
  std::vector<Asset<Sprite>> backgroundVariants;
  Ref<CompoundBackground> background;
  Ref<Label> badgeLabel;
  // Active only for an item that has a badge text.
  Ref<SceneObject> badge;

  friend FIELDS_OF(StageStoreItemView, StoreItemView, priceLabel, titleLabel, button,
                   stageItemSetter, backgroundVariants, background, badgeLabel, badge)
};

// Needs no Bind of its own, as it shows nothing from the item. The tap only raises an event; the
// sharing is up to whoever listens.
class InviteFriendStoreItemView : public StoreItemView {
 public:
  void OnClick() override;

 private:
  friend FIELDS_OF(InviteFriendStoreItemView, StoreItemView)
};

}  // namespace client
