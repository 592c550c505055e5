// Makes a service of the kind that the settings name. Most have one kind:
//
//   using MusicServiceFactory = ServiceFactory<IMusicService, MusicService>;
//   MusicServiceFactory::Create(MusicServiceFactory::ImplementationType::Default, config);
#pragma once

#include <string>

#include "base/error.h"
#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

template <class T>
[[noreturn]] void FailUnknownKind(const char* parameter, T kind) {
  const std::string value = std::to_string(static_cast<int>(kind));
  throw base::Error::OutOfRange(parameter, value, std::string(parameter) + " can't be " + value);
}

template <class Interface, class Service>
struct ServiceFactory {
  enum class ImplementationType { Default };
  friend ENUM_NAMES(ImplementationType, Default);

  template <class... Arguments>
  static Owned<Interface> Create(ImplementationType implementationType, Arguments&&... arguments) {
    if (implementationType != ImplementationType::Default)
      FailUnknownKind("implementationType", implementationType);
    return Make<Service>(std::forward<Arguments>(arguments)...);
  }
};

}  // namespace client
