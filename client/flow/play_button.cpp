/*
 * Registers the button as a scene type and adds no behaviour.
 */
#include "client/flow/play_button.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(PlayButton)

}  // namespace client
