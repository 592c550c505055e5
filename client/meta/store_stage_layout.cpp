/*
 * Registers StoreStageLayout, a component with no fields or behaviour of its own.
 */
#include "client/meta/store_stage_layout.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StoreStageLayout)

}  // namespace client
