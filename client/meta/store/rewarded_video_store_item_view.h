/*
 * Connects a store entry with the events of the video player: it subscribes when created and
 * unsubscribes when destroyed. Two flags follow a tap through the video and the collecting, and
 * decide who frees the page.
 */
#pragma once

#include "client/meta/store/store_item_view.h"
#include "client/presentation/background/compound_background.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

// Coins for a video that is watched to its end.
class RewardedVideoStoreItemView : public StoreItemView {
 public:
  void OnClick() override;
  void Bind(const StoreItem& item, StoreScreen* newParent) override;

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void UpdateState();
  void showAvailable(bool isAvailable);
  void onAdRewarded();
  void onAdClosed();

  Ref<DefaultButton> Button;
  Ref<Label> CoinsCounterLabel;
  Ref<CompoundBackground> compoundBackground;
  Asset<Sprite> disabledBackgroundSprite, enabledBackgroundSprite;
  // From the tap until the next close.
  bool isWatching = false;
  // From the reward until the backend's answer or failure.
  bool isCollecting = false;

  friend FIELDS_OF(RewardedVideoStoreItemView, StoreItemView, Button, CoinsCounterLabel,
                   compoundBackground, disabledBackgroundSprite, enabledBackgroundSprite)
};

}  // namespace client
