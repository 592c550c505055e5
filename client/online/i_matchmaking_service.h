#pragma once

#include "client/core/services/service.h"

namespace client {

// Finds an opponent.
class IMatchmakingService : public IService {};

}  // namespace client
