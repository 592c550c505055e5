/*
 * Registers the type with the engine; the behaviour itself is inline.
 */
#include "client/presentation/buttons/draggable_default_button.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DraggableDefaultButton)

}  // namespace client
