// dynamic_cast for walks over whole screens, frame by frame: it asks once for each class.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>

#include "engine/scene/scene_object.h"

namespace engine {

// T may be a class or an interface.
template <class T>
T* QuickCast(Component& component) {
  constexpr std::ptrdiff_t none = -1;
  struct Answer {
    const ClassInfo* Class;
    std::ptrdiff_t Place;  // of T within the component
  };
  // By the class's address: no hashing, no search. Of two that share a place the last one is known,
  // and the other asked again.
  static std::array<Answer, 1024> answers;
  const ClassInfo* type = &component.Class();
  Answer& answer = answers[reinterpret_cast<uintptr_t>(type) / alignof(ClassInfo) % answers.size()];
  auto* start = reinterpret_cast<std::byte*>(&component);
  if (answer.Class != type) {
    T* found = dynamic_cast<T*>(&component);
    answer = {type, found ? reinterpret_cast<std::byte*>(found) - start : none};
  }
  return answer.Place == none ? nullptr : reinterpret_cast<T*>(start + answer.Place);
}

// The first component of that kind, as SceneObject::Find.
template <class T>
T* QuickFind(const SceneObject& object) {
  for (Component* component : object.Components())
    if (T* found = QuickCast<T>(*component)) return found;
  return nullptr;
}

}  // namespace engine
