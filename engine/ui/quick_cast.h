// dynamic_cast for walks over whole screens, frame by frame: it asks once for each class.
#pragma once

#include <cstddef>
#include <unordered_map>

#include "engine/scene/component.h"

namespace engine {

// T may be a class or an interface.
template <class T>
T* QuickCast(Component& component) {
  constexpr std::ptrdiff_t none = -1;
  static std::unordered_map<const ClassInfo*, std::ptrdiff_t> places;  // of T within the component
  auto* start = reinterpret_cast<std::byte*>(&component);
  const auto [place, isNew] = places.try_emplace(&component.Class(), none);
  if (isNew)
    if (T* found = dynamic_cast<T*>(&component))
      place->second = reinterpret_cast<std::byte*>(found) - start;
  return place->second == none ? nullptr : reinterpret_cast<T*>(start + place->second);
}

}  // namespace engine
