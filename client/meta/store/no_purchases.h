#pragma once

namespace client {

// What stands where something would be bought for money.
void ShowNoPurchases();

}  // namespace client
