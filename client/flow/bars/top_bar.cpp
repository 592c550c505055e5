/*
 * Shows the player's name, title, picture and coins, a mark for support updates, and the effect of
 * collected rewards. OnCreated subscribes to the event bus; OnStarted joins the support service
 * and then fills the views with what is already known. User data comes in through UserDataUpdated,
 * which passes the coins on to CoinsUpdated. A collection event goes to CreateEffect, which either
 * starts particles or counts after a delay.
 */
#include "client/flow/bars/top_bar.h"

#include <cmath>

#include "base/log.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/core/support/i_support_ticket_service.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/instantiate.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(InventoryDisplay)
REGISTER_TYPE(TopBar)

void TopBar::OnCreated() {
  EventBus::TopBar::CurrencyCollectionEffect.Add(this, &TopBar::ShowCurrencyCollectionEffect);
  EventBus::UserDataUpdated.Add(this, &TopBar::UserDataUpdated);
  EventBus::UserDataEvents::CoinsUpdated.Add(this, &TopBar::CoinsUpdated);
  EventBus::TopBar::ChangeVisibility.Add(this, &TopBar::ChangeVisibility);
}

void TopBar::OnStarted() {
  ISupportTicketService& support = ServiceLocator::SupportTicketService();
  support.OnSupportTicketUpdates.Add(this, &TopBar::HandleSupportTicketUpdates);
  // The event tells only of later updates, so the present state is asked for once.
  HandleSupportTicketUpdates(support.HasSupportTicketUpdates());
  UserDataUpdated(ServiceLocator::DynamicGameData().UserData());
}

void TopBar::OnDestroyed() {
  EventBus::TopBar::CurrencyCollectionEffect.Remove(this, &TopBar::ShowCurrencyCollectionEffect);
  EventBus::UserDataUpdated.Remove(this, &TopBar::UserDataUpdated);
  EventBus::UserDataEvents::CoinsUpdated.Remove(this, &TopBar::CoinsUpdated);
  EventBus::TopBar::ChangeVisibility.Remove(this, &TopBar::ChangeVisibility);
  ServiceLocator::SupportTicketService().OnSupportTicketUpdates.Remove(
      this, &TopBar::HandleSupportTicketUpdates);
}

// ---- The player

void TopBar::UserDataUpdated(std::shared_ptr<UserData> userdata) {
  // Null user data leaves the views as they are.
  if (!userdata) return;
  CoinsUpdated(userdata->coins);
  UpdateProfileImage();
  UserNameView->Set(userdata->displayName);
  const UserTitle* title = ServiceLocator::DynamicGameData().GetCurrentTitle();
  UserTitleView->Set(title ? title->Text : "");
}

void TopBar::UpdateProfileImage() {
  const UserAvatar* avatar = ServiceLocator::DynamicGameData().GetCurrentAvatar();
  // Without an avatar an empty name goes in, and the lookup supplies a fallback picture.
  UserAvatarView->Set(BubbleSet::ProfilePictureWithFallback(avatar ? avatar->Asset : ""));
}

void TopBar::CoinsUpdated(int coins) { Coins->Quantity->AnimateValue(coins); }

void TopBar::HandleSupportTicketUpdates(bool hasUpdates) {
  SettingsMenuRedIndicator->SetActive(hasUpdates);
}

void TopBar::ChangeVisibility(bool value) { (value ? SequenceShow : SequenceHide)->Play(); }

// ---- What is collected

void TopBar::CreateEffect(RewardType rewardType, Vector3 position, int quantity, int finalValue) {
  const Asset<CollectionEffect>* effect = EffectsByTypeDictionary.Find(rewardType);
  if (!effect) {
    base::Log::Write(base::LogKind::Warning,
                     "Can't play Currency Collection Effect. No effect for reward type: " +
                         base::NameOf(rewardType));
    return;
  }
  // Zero and negative amounts have no usable logarithm for a particle count. They are added to the
  // counter directly, a second later, if it still exists by then.
  if (quantity < 1) {
    const auto count = [display = Coins, quantity] {
      if (!display) return;
      display->Quantity->IncreaseValueForAnimation(quantity);
      display->Sequence->Play();
    };
    CallAfter(1, count, Clock::Real);
    return;
  }
  // The count grows with the digits, not the amount: 500 gives log10 = 2.699, times 10, cut to 26
  // particles.
  const auto count =
      static_cast<int>(std::log10(static_cast<double>(quantity)) * CoinToParticleMultiplier);
  // The multiplier is also what each particle adds. For 500, the first 25 arrivals add 250 and the
  // last one sets finalValue, so the steps need not add up to the amount.
  Instantiate(*effect).Init(count, position, *Coins, CoinToParticleMultiplier, finalValue);
}

}  // namespace client
