// Checksum, byte form, dump and comparison of frame state, all made from the fields of its types.
//
// A StateType is what the framework knows of a plain struct of frame state; components and a game's globals have one.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "lockstep/frame/checksum.h"
#include "lockstep/frame/dump.h"
#include "lockstep/frame/state_serializer.h"

namespace lockstep {

namespace internal {
constexpr uint64_t Fold(uint64_t hash, std::string_view text) {
  for (const char c : text) hash = (hash ^ static_cast<uint8_t>(c)) * 0x100000001B3ull;
  return hash;
}
}  // namespace internal

// Of the names, sizes and order of all fields, nested ones included.
template <class T>
constexpr uint64_t DescriptionOf(uint64_t hash = 0xCBF29CE484222325ull) {
  hash = (hash ^ sizeof(T)) * 0x100000001B3ull;
  if constexpr (base::Described<T>) {
    DescribeFields(base::Of<T>{}, [&]<class... Field>(const Field&... field) {
      ((hash = DescriptionOf<std::remove_cvref_t<decltype(std::declval<T&>().*field.Pointer)>>(
            internal::Fold(hash, field.Name))),
       ...);
    });
  }
  return hash;
}

struct StateType {
  std::string_view Name;
  uint32_t Size = 0;
  bool HasFields = false;
  // Changes when a field is added, moved or gets another type: a snapshot fits only the very same description.
  uint64_t Description = 0;
  void (*Mix)(Checksum&, const void* value) = nullptr;
  void (*Serialize)(StateSerializer&, void* value) = nullptr;
  void (*Dump)(StateDump&,
               const void* value) = nullptr;  // adds a line for every field that isn't zero

  template <class T>
  static StateType Of() {
    return {.Name = TypeName(base::Of<T>{}),
            .Size = sizeof(T),
            .HasFields = base::FieldCount<T> > 0,
            .Description = DescriptionOf<T>(),
            .Mix = [](Checksum& sum, const void* value) { sum.Mix(*static_cast<const T*>(value)); },
            .Serialize = [](StateSerializer& s, void* value) { s.Value(*static_cast<T*>(value)); },
            .Dump = [](StateDump& dump,
                       const void* value) { dump.Value(*static_cast<const T*>(value)); }};
  }
};

}  // namespace lockstep
