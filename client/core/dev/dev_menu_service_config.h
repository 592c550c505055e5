#pragma once

#include "base/fields.h"

namespace client {

struct DevMenuServiceConfig {};
FIELDS(DevMenuServiceConfig)

}  // namespace client
