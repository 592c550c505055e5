// The services of one test: the locator finds them while this lives.
//
//   TestServices services;
//   TestGameData& data = services.Add<IDynamicGameData, TestGameData>();
#pragma once

#include "client/core/services/service_locator.h"
#include "client/core/services/services_container.h"

namespace client {

class TestServices {
 public:
  TestServices() { ServiceLocator::Initialize(container.get()); }
  ~TestServices() { ServiceLocator::Initialize(nullptr); }

  // Activated at once.
  template <class Interface, class Service, class... Arguments>
  Service& Add(Arguments&&... arguments) {
    Owned<Service> service = Make<Service>(std::forward<Arguments>(arguments)...);
    Service& added = *service;
    container->Register<Interface>(Owned<Interface>(service.release()));
    added.Activate();
    return added;
  }

 private:
  const Owned<ServicesContainer> container = Make<ServicesContainer>();
};

}  // namespace client
