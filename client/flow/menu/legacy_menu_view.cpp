/*
 * Registers the menu page and the store page as types.
 */
#include "client/flow/menu/legacy_menu_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LegacyMenuView)
REGISTER_TYPE(LegacyStoreView)

}  // namespace client
