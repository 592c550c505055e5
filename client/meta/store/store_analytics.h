#pragma once

#include <string>

#include "protocol/store.h"

namespace client {

// Counts that the player has seen the offer.
void LogImpression(const std::string& storeName, const protocol::StoreItem& item);

}  // namespace client
