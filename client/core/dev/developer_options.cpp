/*
 * Switches its own scene object off as soon as the component starts.
 */
#include "client/core/dev/developer_options.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DeveloperOptions)

void DeveloperOptions::OnStarted() { Object().SetActive(false); }

}  // namespace client
