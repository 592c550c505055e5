/*
 * Reports an offer each time its screen is shown. Show takes the properties from the subclass and
 * LogAnalytics makes two events of them: one for single offers, with the player's purchase
 * statistics, and the store's general impression.
 */
#include "client/meta/store/single_item_store_screen.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/meta/store/store_analytics.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

void SingleItemStoreScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  LogAnalytics(ServiceLocator::DynamicGameData(), GetProperties());
}

void SingleItemStoreScreen::LogAnalytics(const IDynamicGameData& dynamicGameData,
                                         const std::optional<Properties>& properties) {
  // A screen without an offer is still shown, but not reported.
  if (!properties) return;
  const StoreItem& item = properties->Item;
  AnalyticsManager::LogEvent(SingleItemStoreImpressionAnalyticsEvent(
      item.SKU, item.PriceUSD, item.Id, dynamicGameData.PurchaseStats().get()));
  LogImpression(properties->StoreName, item);
}

}  // namespace client
