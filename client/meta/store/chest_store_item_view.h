// The free chest, which fills up over time.
//
// Its preview carries an Animator with an AnimationEventTrigger beside it: it shakes from "StartClaim"
// until "EndShakeIdle", then opens, and raises the event once what is in it may be seen. "Ready" is set
// again and again while there is a charge.
#pragma once

#include <string>

#include "client/meta/store/chest_inventory_reward_handler.h"
#include "client/meta/store/store_item_view.h"
#include "client/presentation/background/compound_background.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/previews/render_3d_as_2d.h"
#include "engine/effects/animator.h"

namespace client {

class ChestStoreItemView : public StoreItemView {
 public:
  void OnStarted() override;
  void OnDestroyed() override;
  void OnCollectClick();
  static void Describe(Type<ChestStoreItemView>& type);

 private:
  static inline const int Ready = Animator::Id("Ready");
  static inline const int StartClaim = Animator::Id("StartClaim");
  static inline const int EndShakeIdle = Animator::Id("EndShakeIdle");

  Task<> refresh();
  void UpdateState();
  void OnResponseComplete();
  void OnRewardShowing();
  void setClaiming(bool isClaiming);

  Ref<Label> TimeLabel, ChargesLabel;
  std::string ChargesFormat = "<sprite name=chest>{0}/{1}";
  Ref<DefaultButton> Button;
  Ref<Render3DAs2D> Preview;
  Ref<CompoundBackground> compoundBackground;
  Asset<Sprite> disabledBackgroundSprite, enabledBackgroundSprite;
  Asset<CatwalkPrefab> renderPrefab;

  Ref<Animator> animator;
  Owned<ChestInventoryRewardHandler> rewardHandler;
  Task<> refreshing;
  bool isClaiming = false;

  friend FIELDS_OF(ChestStoreItemView, StoreItemView, TimeLabel, ChargesLabel, ChargesFormat,
                   Button, Preview, compoundBackground, disabledBackgroundSprite,
                   enabledBackgroundSprite, renderPrefab)
};

}  // namespace client
