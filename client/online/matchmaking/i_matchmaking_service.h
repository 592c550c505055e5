#pragma once

#include "client/core/services/service.h"
#include "client/online/matchmaking/i_matchmaking_listener.h"

namespace client {

// Finds an opponent.
class IMatchmakingService : public IService {
 public:
  // What the player is told when a search has failed, or its match before it began.
  static constexpr const char* FailedText =
      "Failed to match with the opponent. Your Star has been refunded.";

  // A match is starting or running.
  virtual bool IsMatched() const = 0;
  // Ends a search that is under way. The listener must be Tracked: one that has ended hears nothing.
  virtual void FindMatch(IMatchmakingListener& listener, bool isVsBot) = 0;
  // False when it is too late.
  virtual bool CancelMatchmaking() = 0;
};

}  // namespace client
