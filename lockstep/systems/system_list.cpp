/*
 * Flattens a match's tree of systems once, at construction, and answers from that list which
 * systems implement an interface, keeping each answer for later calls.
 */
#include "lockstep/systems/system_list.h"

#include <atomic>

#include "base/error.h"
#include "lockstep/systems/system.h"

namespace lockstep {
namespace {

void Flatten(SystemCore& system, const SystemCore* parent, std::vector<SystemCore*>& all) {
  system.Parent = parent;
  // The size before the push is the index: a root with two childless children gets 0, they get 1
  // and 2, the next root 3.
  system.RuntimeIndex = static_cast<int>(all.size());
  all.push_back(&system);
  for (const auto& child : system.ChildSystems()) Flatten(*child, &system, all);
}

}  // namespace

SystemList::SystemList(std::vector<std::unique_ptr<SystemCore>> rootsIn)
    : roots(std::move(rootsIn)) {
  std::erase(roots, nullptr);
  for (const auto& root : roots) Flatten(*root, nullptr, flattened);
  if (flattened.size() > 256) throw base::Error("a match has at most 256 systems");
}

SystemList::~SystemList() = default;

const std::vector<SystemList::Receiver>& SystemList::receiversOf(int interfaceId,
                                                                 void* (*cast)(SystemCore*)) const {
  const auto id = static_cast<size_t>(interfaceId);
  if (id >= receivers.size()) receivers.resize(id + 1);
  // A null pointer means not asked yet, an empty list that nobody implements it. The pointer also
  // keeps returned references valid when the outer vector grows.
  if (!receivers[id]) {
    receivers[id] = std::make_unique<std::vector<Receiver>>();
    for (SystemCore* system : flattened)
      if (void* object = cast(system)) receivers[id]->push_back({system, object});
  }
  return *receivers[id];
}

int SystemList::NextInterfaceId() {
  static std::atomic<int> next{0};
  return next++;
}

}  // namespace lockstep
