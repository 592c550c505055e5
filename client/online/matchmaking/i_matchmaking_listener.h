#pragma once

#include <memory>
#include <string>

namespace client {

struct GameStartData;

// Who looks for a match. It is told in this order; OnMatchReady comes two seconds after the reveal.
class IMatchmakingListener {
 public:
  virtual ~IMatchmakingListener() = default;
  virtual void OnMatchFound() = 0;
  virtual void OnMatchReady(std::shared_ptr<GameStartData> data) = 0;
  virtual void OnRevealMatchInfo(std::shared_ptr<GameStartData> data) = 0;
  // The search has ended without a match.
  virtual void OnMatchError(const std::string& error) = 0;
};

}  // namespace client
