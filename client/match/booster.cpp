#include "client/match/booster.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Booster)

}  // namespace client
