// What the engine knows of a class of components. To make a class known, see type.h.
#pragma once

#include <string>
#include <string_view>
#include <typeinfo>

namespace base {
class Json;
class JsonReader;
}  // namespace base

namespace engine {

class Component;
class Copying;

struct ClassInfo {
  std::string Name;  // "ToggleSlider"
  const std::type_info* Id = nullptr;

  // None of these for an abstract class.
  Component* (*Make)() = nullptr;
  void (*Copy)(const Component& from, Component& to, Copying& copying) = nullptr;
  void (*Read)(base::JsonReader& reader, const base::Json& json, Component& component) = nullptr;

  // Which hooks it has, so that nobody else is asked each frame.
  bool HasUpdate = false;
  bool HasAfterUpdate = false;
};

// None if there is no component class of that name.
const ClassInfo* FindClass(std::string_view name);
// An Error if the class wasn't registered.
const ClassInfo& ClassOf(const std::type_info& type);
template <class T>
const ClassInfo& ClassOf() {
  static const ClassInfo& info = ClassOf(typeid(T));
  return info;
}

}  // namespace engine
