#pragma once

#include <memory>

#include "client/core/services/service.h"

namespace client {

struct GameStartData;

// Starts matches, ends them, and reports them.
class IGameHostService : public IService {
 public:
  // The match that developers chose in the settings; none if there is none.
  virtual std::shared_ptr<GameStartData> GetLocalDevGameStartData() = 0;
};

}  // namespace client
