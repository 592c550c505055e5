/*
 * Runs a timed offer from the state that the backend sends. A new state fixes the end time, and
 * from that the badge is made or removed and the timer is started or reset. Each time the menu is
 * shown, the popup opens if the offer is still active and its number hasn't been shown yet. The
 * badge goes when the timer ends, when a new state holds no active offer, or on Dispose.
 */
#include "client/meta/modules/special_offer_controller.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/i_indicator_service.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

using LegacyEvents = EventBus::LegacyEvents;

SpecialOfferController::SpecialOfferController()
    : clientConfig(Resources::Load<SpecialOfferClientConfig>(ClientConfigPath)) {
  LegacyEvents::LegacyMenuViewShown.Add(this, &SpecialOfferController::OnScreenTransitionComplete);
}

void SpecialOfferController::Dispose() {
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::SingleItemStorePopup);
  LegacyEvents::LegacyMenuViewShown.Remove(this,
                                           &SpecialOfferController::OnScreenTransitionComplete);
  DestroyIndicator();
}

Task<> SpecialOfferController::PreloadAssets() {
  if (!State || State->Status != SpecialOfferStatus::Available || State->Item.Asset.empty())
    co_return;
  // Copied before the wait, since a new state may bring another item meanwhile, and the path kept
  // below must name what was loaded.
  const std::string path = State->Item.Asset;
  popupOverridePrefab = co_await Resources::LoadLater<SingleItemStorePopup>(path);
  popupOverridePath = path;
}

bool SpecialOfferController::HasActiveSpecialOffer() const {
  // Both times are needed: the first is the time left when the state came and doesn't count down,
  // the second compares the clock with the end.
  return State && State->Status == SpecialOfferStatus::Available && State->MillisecondsLeft > 0 &&
         TimeUtils::EpochMilliseconds() < offerEndTimeStampMilliseconds;
}

bool SpecialOfferController::WasOfferPopupDisplayedThisSession() const {
  // Starts at -1 and lives in this controller only. After offer 3 has been shown, 3 is skipped and
  // 4 opens again.
  return State && lastDisplayedOfferNumber == State->OfferCount;
}

void SpecialOfferController::OnStateSet() {
  if (!hasNewState) return;  // its time is counted from when the state came
  // Must precede the check below, which would otherwise judge the new offer by the old end. With
  // 60000 left, the offer ends a minute from now.
  offerEndTimeStampMilliseconds = TimeUtils::MomentIn(State->MillisecondsLeft);
  if (HasActiveSpecialOffer()) {
    if (!indicator) CreateIndicator();
    // Checked again because CreateIndicator makes nothing when the client config is absent.
    if (indicator) indicator->Set(State->Item.Reward.Rewards, offerEndTimeStampMilliseconds);
    expirationTimer.StartMilliseconds(static_cast<double>(State->MillisecondsLeft));
  } else {
    DestroyIndicator();
    expirationTimer.Reset();
  }
}

void SpecialOfferController::Update() {
  if (!expirationTimer.IsCompleted()) return;
  // Reset so that the expiry is handled once and not on each later Update.
  expirationTimer.Reset();
  DestroyIndicator();
}

void SpecialOfferController::OnScreenTransitionComplete() {
  if (HasActiveSpecialOffer() && !WasOfferPopupDisplayedThisSession()) ShowSpecialOfferPopup();
}

void SpecialOfferController::ShowSpecialOfferPopup() {
  // A click on the badge comes through here too, so it also keeps the popup from opening by itself
  // for this offer.
  lastDisplayedOfferNumber = State->OfferCount;
  // The loaded popup may belong to an earlier offer. If the paths differ, null is passed instead
  // of it.
  const bool hasOwnPopup = popupOverridePrefab && popupOverridePath == State->Item.Asset;
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::SingleItemStorePopup,
      SingleItemStoreScreen::Properties{SpecialOfferStoreName, State->Item,
                                        offerEndTimeStampMilliseconds},
      false, hasOwnPopup ? popupOverridePrefab : nullptr);
}

void SpecialOfferController::CreateIndicator() {
  if (!clientConfig) return;
  indicator = Instantiate(clientConfig->indicatorPrefab);
  ServiceLocator::IndicatorService().RegisterIndicator(*indicator, PlacementType::MainMenuRight);
  indicator->OnClicked.Add(this, &SpecialOfferController::OnIndicatorClicked);
}

void SpecialOfferController::DestroyIndicator() {
  // Emptying the member first makes a second call harmless, which matters because several paths
  // end here.
  const Ref<SpecialOfferIndicatorView> old = std::exchange(indicator, nullptr);
  if (!old) return;
  // Unsubscribed and deregistered while the object still exists, and destroyed last.
  old->OnClicked.Remove(this, &SpecialOfferController::OnIndicatorClicked);
  ServiceLocator::IndicatorService().DeregisterIndicator(*old, PlacementType::MainMenuRight);
  old->Object().Destroy();
}

}  // namespace client
