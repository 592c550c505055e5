/*
 * Registers both catwalk components by class, so that templates can name them.
 */
#include "client/presentation/previews/catwalk_prefab.h"

#include "client/presentation/previews/store_stage_catwalk_prefab.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(CatwalkPrefab)
REGISTER_TYPE(StoreStageCatwalkPrefab)

}  // namespace client
