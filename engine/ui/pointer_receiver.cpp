/*
 * Registers PointerReceiver with the engine's component types, nothing else.
 */
#include "engine/ui/pointer_receiver.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(PointerReceiver)

}  // namespace engine
