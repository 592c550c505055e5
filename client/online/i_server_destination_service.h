#pragma once

#include "client/core/services/service.h"

namespace client {

// Remembers which backend developers want to talk to.
class IServerDestinationService : public IService {};

}  // namespace client
