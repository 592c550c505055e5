// What the store offers, as the backend sends it at each visit.
#pragma once

#include <optional>

#include "base/decimal.h"
#include "protocol/reward.h"

namespace protocol {

// Which view shows an item.
enum class StoreItemDisplayType : int32_t { Coins, Chest, Video, Deal, Invite };
ENUM_NAMES(StoreItemDisplayType, Coins, Chest, Video, Deal, Invite)

struct StoreReward {
  std::vector<std::shared_ptr<Reward>> Rewards;
};
FIELDS(StoreReward, Rewards)

struct StoreItem {
  std::string Id;
  std::string ShopId;
  std::string SKU;  // by which the device's shop knows it
  std::string Price, OldPrice;
  base::Decimal PriceUSD;
  StoreReward Reward;
  bool Available = false;  // false where it is sold out
  std::string Icon;
  int32_t Row = 0, Order = 0;
  float AspectRatio = 0;  // width over height
  int32_t ViewVariant = 0;
  std::string Header, Text;
  std::string Asset;  // the popup that shows a special offer
  std::string Badge;
  StoreItemDisplayType DisplayType = StoreItemDisplayType::Coins;
  // Times are in milliseconds, points in time since 1970, UTC.
  int64_t NextCollect = 0;  // when a video can be watched again
  int32_t CoinsAmount = 0;  // what a video grants
  int64_t NextCharge = 0;   // when the chest gets one more charge
  int32_t MaxCharges = 0, Charges = 0;
  int32_t ChargeInterval = 0;
};
FIELDS(StoreItem, Id, ShopId, SKU, Price, OldPrice, PriceUSD, Reward, Available, Icon, Row, Order,
       AspectRatio, ViewVariant, Header, Text, Asset, Badge, DisplayType, NextCollect, CoinsAmount,
       NextCharge, MaxCharges, Charges, ChargeInterval)

struct StoreSection {
  std::string Section;           // its title
  std::optional<int64_t> Timer;  // when its countdown ends
  std::vector<StoreItem> Items;
  int32_t Order = 0;
};
FIELDS(StoreSection, Section, Timer, Items, Order)

struct StoreData {
  std::vector<StoreSection> Shops;
};
FIELDS(StoreData, Shops)

}  // namespace protocol
