#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

// How bad the network is made, by developers, for what this device sends.
struct NetworkSimulation {
  int32_t OutgoingLossPercentage = 0;  // what is lost is sent again, and holds up what is behind it
  int32_t OutgoingLag = 0;             // milliseconds
};
FIELDS(NetworkSimulation, OutgoingLossPercentage, OutgoingLag)

}  // namespace client
