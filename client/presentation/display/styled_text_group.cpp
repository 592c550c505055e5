#include "client/presentation/display/styled_text_group.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(StyledTextGroup)

}  // namespace client
