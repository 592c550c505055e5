/*
 * Makes one impression event of an offer and the store name that the caller chooses, with the
 * total value of its rewards and its dollar price as text.
 */
#include "client/meta/store/store_analytics.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/meta/model/reward_utils.h"

namespace client {

void LogImpression(const std::string& storeName, const StoreItem& item) {
  AnalyticsManager::LogEvent(ShopImpressionAnalyticsEvent(
      storeName, item.ShopId,
      std::to_string(RewardUtils::GetRewardsTotalValue(item.Reward.Rewards)), item.SKU, item.Price,
      item.PriceUSD.ToText(), item.Id));
}

}  // namespace client
