// The systems of one match, flattened: each followed by its children. Also finds who receives what.
#pragma once

#include <memory>
#include <vector>

#include "lockstep/systems/system_core.h"

namespace lockstep {

class SystemList {
 public:
  // Empty entries are dropped. At most 256 systems.
  explicit SystemList(std::vector<std::unique_ptr<SystemCore>> roots);
  ~SystemList();

  const std::vector<std::unique_ptr<SystemCore>>& Roots() const { return roots; }
  const std::vector<SystemCore*>& Flattened() const { return flattened; }

  template <class Interface>
  struct Receiver {
    const SystemCore* System;
    Interface* Receive;
  };

  // The systems that implement the interface, in flattened order. Found at the first call, then kept.
  template <class Interface>
  const std::vector<Receiver<Interface>>& ReceiversOf() const;

 private:
  static int NextInterfaceId();
  template <class Interface>
  inline static const int InterfaceId = NextInterfaceId();

  std::vector<std::unique_ptr<SystemCore>> roots;
  std::vector<SystemCore*> flattened;
  // By interface id, each a vector of Receiver. A match runs on one thread at a time, so no lock.
  mutable std::vector<std::shared_ptr<void>> receivers;
};

template <class Interface>
const std::vector<SystemList::Receiver<Interface>>& SystemList::ReceiversOf() const {
  using List = std::vector<Receiver<Interface>>;
  const auto id = static_cast<size_t>(InterfaceId<Interface>);
  if (id >= receivers.size()) receivers.resize(id + 1);
  if (!receivers[id]) {
    auto list = std::make_shared<List>();
    for (SystemCore* system : flattened)
      if (auto* receive = dynamic_cast<Interface*>(system)) list->push_back({system, receive});
    receivers[id] = std::move(list);
  }
  return *static_cast<const List*>(receivers[id].get());
}

}  // namespace lockstep
