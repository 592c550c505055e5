#pragma once

#include "client/core/services/service.h"

namespace client {

// The parts of the meta game that the backend switches on and off.
class IModulesService : public IService {};

}  // namespace client
