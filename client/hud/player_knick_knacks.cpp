#include "client/hud/player_knick_knacks.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PlayerKnickKnacks)

}  // namespace client
