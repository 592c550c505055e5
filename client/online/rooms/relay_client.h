#pragma once

#include <memory>

namespace client {

class RoomClient;

// The room client of the last search, for all who want to see how its match is connected. It stays
// when the search has ended: the match goes on with it.
struct RelayClient {
  static inline std::shared_ptr<RoomClient> Client;
};

}  // namespace client
