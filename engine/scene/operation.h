// What data may call by name: wired events (event.h) and the events of animations. A class names
// its operations beside itself; see type.h.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/scene/tracked.h"

namespace base {
class Json;
class JsonReader;
}  // namespace base

namespace engine {

class Operation {
 public:
  std::string Name;
  const std::type_info* Parameter;  // void if it takes nothing
  bool (*IsFor)(Tracked& object);
  std::function<void(Tracked& object, const void* argument)> Call;
  // A value that data gives for the parameter.
  std::shared_ptr<const void> (*ReadArgument)(base::JsonReader& reader, const base::Json& json);
};

// That of the object's class or of a base; none if there is none of that name.
const Operation* FindOperation(Tracked& object, std::string_view name);

}  // namespace engine
