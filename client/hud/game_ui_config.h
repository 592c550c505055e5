#pragma once

#include "base/fields.h"

namespace client {

// Which parts of the match's display each player gets.
struct GameUIConfig {};
FIELDS(GameUIConfig)

}  // namespace client
