/*
 * Registers LayoutElement as a component type; its behaviour is in the header.
 */
#include "engine/ui/layout_element.h"

#include "engine/scene/type.h"

namespace engine {

REGISTER_TYPE(LayoutElement)

}  // namespace engine
