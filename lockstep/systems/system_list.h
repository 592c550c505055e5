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

  struct Receiver {
    const SystemCore* System;
    void* Object;  // the system as the interface that was asked for

    template <class Interface>
    Interface& As() const {
      return *static_cast<Interface*>(Object);
    }
  };

  // The systems that implement the interface, in flattened order. Found at the first call, then
  // kept.
  template <class Interface>
  const std::vector<Receiver>& ReceiversOf() const {
    return receiversOf(InterfaceId<Interface>, [](SystemCore* system) -> void* {
      return dynamic_cast<Interface*>(system);
    });
  }

 private:
  static int NextInterfaceId();
  template <class Interface>
  inline static const int InterfaceId = NextInterfaceId();
  // Without templates: there are hundreds of interfaces, two for each component.
  const std::vector<Receiver>& receiversOf(int interfaceId, void* (*cast)(SystemCore*)) const;

  std::vector<std::unique_ptr<SystemCore>> roots;
  std::vector<SystemCore*> flattened;
  // By interface id. A match runs on one thread at a time, so no lock.
  mutable std::vector<std::unique_ptr<std::vector<Receiver>>> receivers;
};

}  // namespace lockstep
