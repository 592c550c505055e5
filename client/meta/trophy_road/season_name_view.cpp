/*
 * Registers SeasonNameView; its one method stands in the header.
 */
#include "client/meta/trophy_road/season_name_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SeasonNameView)

}  // namespace client
