/*
 * Registers both masks as component types; they hold only settings.
 */
#include "engine/ui/mask.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(Mask)
REGISTER_TYPE(RectMask)

}  // namespace engine
