/*
 * Registers the components that show a player's picture, name and title.
 */
#include "client/presentation/display/user_views.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(UserAvatarView)
REGISTER_TYPE(UserNameView)
REGISTER_TYPE(UserTitleView)

}  // namespace client
