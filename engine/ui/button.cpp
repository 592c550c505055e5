/*
 * Registers Button as a type; what it does is defined in the class.
 */
#include "engine/ui/button.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(Button)

}  // namespace engine
