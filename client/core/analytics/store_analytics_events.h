// The events of the store, of rewards and of the trophy road.
#pragma once

#include <functional>

#include "client/core/analytics/analytics_event.h"
#include "client/names.h"
#include "protocol/league.h"
#include "protocol/purchase_stats.h"

namespace client {

// --- Store

struct ShopImpressionAnalyticsEvent : AnalyticsEvent {
  // All seven arguments are strings, so two that are swapped still compile; their order is that of
  // the keys below. The prices and the total value are text too, and go out in quotes even where
  // other values are written as numbers.
  ShopImpressionAnalyticsEvent(const std::string& storeName, const std::string& storeId,
                               const std::string& totalValue, const std::string& sku,
                               const std::string& price, const std::string& priceUsd,
                               const std::string& itemId)
      : AnalyticsEvent{"SHOP_ITEM_IMPRESSION",
                       {{"StoreName", storeName},
                        {"StoreId", storeId},
                        {"TotalValue", totalValue},
                        {"SKU", sku},
                        {"Price", price},
                        {"PriceUSD", priceUsd},
                        {"ItemID", itemId}}} {}
};
struct SingleItemStoreImpressionAnalyticsEvent : AnalyticsEvent {
  // A player without statistics has bought nothing.
  SingleItemStoreImpressionAnalyticsEvent(const std::string& sku, const Decimal& price,
                                          const std::string& packId,
                                          const PurchaseStats* statsOrNone)
      : SingleItemStoreImpressionAnalyticsEvent(sku, price, packId,
                                                statsOrNone ? *statsOrNone : PurchaseStats()) {}

 private:
  // The public constructor settles the null case once and hands over a reference, so the list
  // below needs no checks. The statistics it refers to may be a temporary, which lives until this
  // constructor is done; the values are taken here and the reference isn't kept. PricePoint is the
  // price without decimals, such as 4 for 4.50.
  SingleItemStoreImpressionAnalyticsEvent(const std::string& sku, const Decimal& price,
                                          const std::string& packId, const PurchaseStats& stats)
      : AnalyticsEvent{"IMPRESSION_SINGLE_ITEM_OFFER",
                       {{"SKU", sku},
                        {"Price", price},
                        {"PackID", packId},
                        {"TotalSpend", stats.TotalSpend},
                        {"PurchaseCount", stats.PurchaseCount},
                        {"AveragePurchaseValue", stats.AveragePurchaseValue},
                        {"MaxPurchaseValue", stats.MaxPurchaseValue},
                        {"PricePoint", price.Rounded(0)}}} {}
};
struct RewardedVideoClickedAnalyticsEvent : AnalyticsEvent {
  RewardedVideoClickedAnalyticsEvent() : AnalyticsEvent{"REWARDED_VIDEO_CLICKED", {}} {}
};
struct RewardedVideoWatchedAnalyticsEvent : AnalyticsEvent {
  RewardedVideoWatchedAnalyticsEvent() : AnalyticsEvent{"REWARDED_VIDEO_WATCHED", {}} {}
};

// --- Rewards

struct CollectChestAnalyticsEvent : AnalyticsEvent {
  // TotalValue is a number here and in RewardsClaimedAnalyticsEvent, but text in the shop, inbox
  // and season end events. Product events keep that difference.
  explicit CollectChestAnalyticsEvent(int32_t totalValue)
      : AnalyticsEvent{"COLLECT_CHEST", {{"TotalValue", totalValue}}} {}
};
struct CollectCoinsAnalyticsEvent : AnalyticsEvent {
  explicit CollectCoinsAnalyticsEvent(int32_t coinsAmount)
      : AnalyticsEvent{"COLLECT_COINS", {{"CoinsAmount", coinsAmount}}} {}
};
struct RewardsClaimedAnalyticsEvent : AnalyticsEvent {
  // An empty origin leaves the key out, so ("", 3) gives only TotalValue=3. The parameters are
  // filled in the body because a list in the initializer couldn't skip one.
  RewardsClaimedAnalyticsEvent(const std::string& origin, int32_t totalValue)
      : AnalyticsEvent{"REWARDS_CLAIMED", {}} {
    if (!origin.empty()) CustomParameters["Origin"] = origin;
    CustomParameters["TotalValue"] = totalValue;
  }
};
// The total value is text here, so a caller with a number has to format it first.
struct InboxMessageAnalytics : AnalyticsEvent {
  InboxMessageAnalytics(const std::string& inboxMessageId, const std::string& totalValue)
      : AnalyticsEvent{"INBOXT_MESSAGE",  // so the reports spell it
                       {{"InboxMessageId", inboxMessageId}, {"TotalValue", totalValue}}} {}
};

// --- Trophy road

struct MilestonesUnlockedAnalyticsEvent : AnalyticsEvent {
  // The season is that of the trophy road, or empty.
  MilestonesUnlockedAnalyticsEvent(const std::string& roadType, std::vector<int32_t> indices,
                                   const std::string& seasonName)
      : AnalyticsEvent{"MILESTONES_UNLOCKED",
                       {{"RoadType", roadType}, {"Indices", std::move(indices)}}} {
    // Outside a season the key is missing, not empty.
    if (!seasonName.empty()) CustomParameters["SeasonName"] = seasonName;
  }

  // The milestone that was reached, and before it those that can be collected without a gap.
  static std::vector<int32_t> IndicesFrom(int32_t index,
                                          const std::function<bool(int32_t)>& isCollectable) {
    // The reached index goes in without asking isCollectable, so the result has at least one
    // entry. The walk then goes down and stops at the first refusal: from 5, with 2 refused, it
    // gives 5, 4, 3 and never looks at 1 or 0. The check against zero comes first, so the callback
    // gets no negative index.
    std::vector<int32_t> indices = {index};
    while (--index >= 0 && isCollectable(index)) indices.push_back(index);
    return indices;
  }
};
struct SeasonStartAnalyticEvent : AnalyticsEvent {
  // The league goes out as its name, while the user property UserLeagueID carries an enum value
  // that can appear as a number.
  SeasonStartAnalyticEvent(LeagueID leagueId, const std::string& seasonId)
      : AnalyticsEvent{"SEASON_START",
                       {{"LeagueID", base::NameOf(leagueId)}, {"SeasonId", seasonId}}} {}
};
struct SeasonEndAnalyticsEvent : AnalyticsEvent {
  // The last three arguments are all strings, so a swapped rank and total value would compile and
  // end up under each other's keys.
  SeasonEndAnalyticsEvent(LeagueID leagueId, const std::string& seasonId,
                          const std::string& leaderboardRank, const std::string& totalValue)
      : AnalyticsEvent{"SEASON_END",
                       {{"LeagueID", base::NameOf(leagueId)},
                        {"SeasonId", seasonId},
                        {"LeaderboardRank", leaderboardRank},
                        {"TotalValue", totalValue}}} {}
};

}  // namespace client
