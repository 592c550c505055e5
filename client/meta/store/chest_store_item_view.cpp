/*
 * Keeps a store entry for a chest up to date and takes it through a claim. A task loops once a
 * second: it recharges the handler and sets timer, button, background and count from it. A tap
 * stops that loop, locks button, bottom bar and page, and asks the handler to collect. The answer
 * ends the shaking; the handler's other two callbacks unlock everything and start the loop again.
 */
#include "client/meta/store/chest_store_item_view.h"

#include "client/core/behaviours/animation_event_trigger.h"
#include "client/core/events/event_bus.h"
#include "client/core/util/formatting_utils.h"
#include "client/core/util/string_extensions.h"

namespace client {

REGISTER_TYPE(ChestStoreItemView)

void ChestStoreItemView::Describe(Type<ChestStoreItemView>& type) {
  type.Operation("OnCollectClick", &ChestStoreItemView::OnCollectClick);
}

void ChestStoreItemView::OnStarted() {
  // Made first: the animation event below is bound to it, and UpdateState reads it.
  rewardHandler = Make<ChestInventoryRewardHandler>(Item.Charges, Item.MaxCharges, Item.NextCharge,
                                                    Item.ChargeInterval);
  const CatwalkPrefab* chest = Preview->SetCatwalkPrefab(renderPrefab);
  animator = chest->Object().FindInChildren<Animator>();
  animator->Object().Find<AnimationEventTrigger>()->Event.Add(
      rewardHandler.get(), &ChestInventoryRewardHandler::ShowCollectedReward);
  refreshing = refresh();
}

void ChestStoreItemView::OnDestroyed() {
  // The bottom bar isn't part of this view. If the view goes in the middle of a claim,
  // OnRewardShowing can no longer unlock it.
  if (isClaiming) EventBus::BottomBar::SetInteractable.Raise(true);
}

Task<> ChestStoreItemView::refresh() {
  while (true) {
    UpdateState();
    co_await Delay(1);
  }
}

void ChestStoreItemView::UpdateState() {
  // Comes before the charges are read, so that timer, button and count agree.
  const int64_t remaining = rewardHandler->Recharge();
  TimeLabel->SetText(
      rewardHandler->AtMaxCharges()
          ? ""
          : FormattingUtils::FormatTimer(
                FormattingUtils::FormatAsTime(remaining, 3, true, true, false), true));
  const bool canOpen = rewardHandler->Charges > 0;
  Button->SetInteractable(canOpen);
  if (canOpen) animator->SetTrigger(Ready);
  compoundBackground->SetBackgroundSprite(canOpen ? enabledBackgroundSprite
                                                  : disabledBackgroundSprite);
  ChargesLabel->SetText(
      StringExtensions::Format(ChargesFormat, rewardHandler->Charges, rewardHandler->MaxCharges));
}

void ChestStoreItemView::setClaiming(bool claims) {
  isClaiming = claims;
  Button->SetLocked(claims);
  EventBus::BottomBar::SetInteractable.Raise(!claims);
  SetParentBusy(claims, false);
  // Stopped both ways. During a claim a tick would set Ready and the button again; after it, no
  // second loop may run beside the new one.
  refreshing.Stop();
  if (!claims) refreshing = refresh();
}

void ChestStoreItemView::OnCollectClick() {
  // Ready may still be set from the last tick and would end the shaking early.
  animator->ResetTrigger(Ready);
  animator->SetTrigger(StartClaim);
  setClaiming(true);
  // Wraps a method so that it does nothing if the view is gone when the handler calls back.
  const auto call = [self = Ref(this)](void (ChestStoreItemView::*what)()) {
    return [self, what] {
      if (self) (self->*what)();
    };
  };
  // After a failure the chest is as it was; its next "Ready" ends the shaking.
  rewardHandler->CollectReward(call(&ChestStoreItemView::OnResponseComplete),
                               call(&ChestStoreItemView::OnRewardShowing),
                               call(&ChestStoreItemView::OnRewardShowing));
}

void ChestStoreItemView::OnResponseComplete() { animator->SetTrigger(EndShakeIdle); }

void ChestStoreItemView::OnRewardShowing() { setClaiming(false); }

}  // namespace client
