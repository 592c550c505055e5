#pragma once

namespace client {

// One search for an opponent, and the way back into its match.
class RelayMatchmaking {
 public:
  // A match that had started has lost its room. The next search clears it.
  static inline bool matchDisconnected = false;
};

}  // namespace client
