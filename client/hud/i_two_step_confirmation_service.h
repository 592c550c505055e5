#pragma once

#include "client/core/services/service.h"

namespace client {

// Asks "really?" before a special shot.
class ITwoStepConfirmationService : public IService {};

}  // namespace client
