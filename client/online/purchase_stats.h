#pragma once

#include "client/core/util/decimal.h"

namespace client {

// What the player has bought so far, in dollars.
struct PurchaseStats {
  Decimal TotalSpend, AveragePurchaseValue, MaxPurchaseValue;
  int32_t PurchaseCount = 0;
};
FIELDS(PurchaseStats, TotalSpend, AveragePurchaseValue, MaxPurchaseValue, PurchaseCount)

}  // namespace client
