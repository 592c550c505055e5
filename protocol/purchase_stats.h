#pragma once

#include "base/decimal.h"

namespace protocol {

// What the player has bought so far, in dollars.
struct PurchaseStats {
  base::Decimal TotalSpend, AveragePurchaseValue, MaxPurchaseValue;
  int32_t PurchaseCount = 0;
};
FIELDS(PurchaseStats, TotalSpend, AveragePurchaseValue, MaxPurchaseValue, PurchaseCount)

}  // namespace protocol
