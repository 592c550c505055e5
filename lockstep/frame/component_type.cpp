/*
 * Gives component types their ids and finds them by name. Add appends the type before it calls
 * SetId, so the new one is at the back.
 */
#include "lockstep/frame/component_type.h"

namespace lockstep {

void internal::ThrowNotRegistered(const char* typeName) {
  throw base::Error(base::ErrorKind::InvalidOperation,
                    std::string("no game has registered the component ") + typeName);
}

void ComponentTypes::SetId(ComponentId& id) {
  // The new type is counted already: the 128th passes, the 129th throws.
  if (types.size() > MaxComponentTypes)
    throw base::Error("a game has at most " + std::to_string(MaxComponentTypes) +
                      " component types");
  const auto next = static_cast<ComponentId>(types.size() - 1);
  // The id belongs to the C++ type, not to this list: another list may add the type again, but
  // only at the same place.
  if (id != internal::NotAComponent && id != next)
    throw base::Error(
        base::ErrorKind::DuplicateKey,
        "the component " + std::string(types.back().State.Name) + " has another id already");
  id = next;
}

int ComponentTypes::Find(std::string_view name) const {
  for (int i = 0; i < Count(); ++i)
    if ((*this)[i].State.Name == name) return i;
  return -1;
}

}  // namespace lockstep
