/*
 * Registers the group and lets SetText be reached by its name.
 */
#include "client/presentation/display/styled_text_group.h"

namespace client {

REGISTER_TYPE(StyledTextGroup)

void StyledTextGroup::Describe(Type<StyledTextGroup>& type) {
  type.Operation("SetText", &StyledTextGroup::SetText);
}

}  // namespace client
