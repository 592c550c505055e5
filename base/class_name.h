// The name of a class at run time, without its namespaces: data files, asset keys and log lines use
// it.
#pragma once

#include <string>
#include <typeinfo>

namespace base {

std::string ClassName(const std::type_info& type);

template <class T>
std::string ClassName(const T& object) {
  return ClassName(typeid(object));
}

}  // namespace base
