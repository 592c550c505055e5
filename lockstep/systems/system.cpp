/*
 * Gives plain systems an empty list of children, and lets a group pass its tick on.
 */
#include "lockstep/systems/system.h"

namespace lockstep {

const std::vector<std::unique_ptr<SystemCore>>& SystemCore::ChildSystems() const {
  // Static, because a reference to it is returned.
  static const std::vector<std::unique_ptr<SystemCore>> none;
  return none;
}

SystemGroup::SystemGroup(std::string name, std::vector<std::unique_ptr<SystemCore>> childrenIn)
    : Name(std::move(name)), children(std::move(childrenIn)) {}

void SystemGroup::Tick(FrameCore& f) {
  // Each child is asked just before its own turn.
  for (const auto& child : children)
    if (f.IsEnabled(*child)) child->Tick(f);
}

}  // namespace lockstep
