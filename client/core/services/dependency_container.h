// A table from a type to the one object that stands for it.
#pragma once

#include <string>
#include <typeinfo>
#include <unordered_map>

#include "base/class_name.h"
#include "base/error.h"

namespace client {

class DependencyContainer {
 public:
  template <class T>
  void Register(T* dependency) {
    if (!Dependencies.emplace(&typeid(T), dependency).second)
      throw base::Error(base::ErrorKind::Argument,
                        "Could not register dependency - dependency of type " +
                            base::ClassName(typeid(T)) + " already exists");
  }

  template <class T>
  T* Resolve() const {
    const auto found = Dependencies.find(&typeid(T));
    if (found == Dependencies.end())
      throw base::Error(base::ErrorKind::KeyNotFound, "Could not resolve dependency of type " +
                                                          base::ClassName(typeid(T)) +
                                                          " - dependency not found");
    return static_cast<T*>(found->second);
  }

  bool Exists(const std::type_info& type) const { return Dependencies.contains(&type); }
  void Remove(const std::type_info& type) { Dependencies.erase(&type); }
  void Clear() { Dependencies.clear(); }

  // Each as the T that it was registered under: another base of the same object may lie elsewhere.
  std::unordered_map<const std::type_info*, void*> Dependencies;
};

}  // namespace client
