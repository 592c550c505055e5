/*
 * Demangles a type's name and cuts off its namespaces; if demangling fails, the raw name is cut
 * the same way.
 */
#include "base/class_name.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace base {

std::string ClassName(const std::type_info& type) {
  // The demangled text comes from malloc, so it must go back through free.
  std::unique_ptr<char, decltype(&std::free)> whole(
      abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr), &std::free);
  std::string name = whole ? whole.get() : type.name();
  // "simulation::AssetRef<simulation::GameConfig>": the colons behind "<" belong to others.
  size_t colons = name.substr(0, name.find('<')).rfind("::");
  return colons == std::string::npos ? name : name.substr(colons + 2);
}

}  // namespace base
