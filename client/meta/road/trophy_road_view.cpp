/*
 * Registers the view's type; its behaviour is in the header and base template.
 */
#include "client/meta/road/trophy_road_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TrophyRoadView)

}  // namespace client
