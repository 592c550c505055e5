// The 32-bit hash of frame-state types. It is part of the game (a new input is told by its hash, scores carry
// hashes as their source), so every device computes the same one.
//
//   struct Match { uint16_t Ticks; };
//   LOCKSTEP_FIELDS(Match, 647, Ticks)     // FIELDS, the type's name, and the seed from which the hash starts
//
// h = seed, then h = h * 31 + HashOf(field) over the fields sorted by name, byte by byte.
#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <cstdint>
#include <type_traits>

#include "base/fields.h"
#include "lockstep/math/fixed_point.h"
#include "lockstep/math/fixed_vector.h"

// FIELDS with the type's name and the seed of its hash.
#define LOCKSTEP_FIELDS(T, seed, ...)                                                   \
  constexpr uint32_t HashSeed([[maybe_unused]] ::base::Of<T> of) { return seed; }       \
  constexpr std::string_view TypeName([[maybe_unused]] ::base::Of<T> of) { return #T; } \
  FIELDS(T, __VA_ARGS__)

namespace lockstep {

template <class T>
concept Hashable = requires {
  HashSeed(base::Of<T>{});
};

// Numbers hash to themselves, 16-bit signed ones to their bits twice, 64-bit ones to both halves xor-ed.
template <std::integral T>
constexpr uint32_t HashOf(T value) {
  if constexpr (std::same_as<T, int16_t>) {
    const uint32_t bits = static_cast<uint16_t>(value);
    return bits | bits << 16;
  } else if constexpr (sizeof(T) == 8) {
    const auto bits = static_cast<uint64_t>(value);
    return static_cast<uint32_t>(bits) ^ static_cast<uint32_t>(bits >> 32);
  } else {
    return static_cast<uint32_t>(value);
  }
}
template <class T>
requires std::is_enum_v<T>
constexpr uint32_t HashOf(T value) {
  return static_cast<uint32_t>(static_cast<std::underlying_type_t<T>>(value));
}

constexpr uint32_t HashOf(FixedPoint value) { return HashOf(value.Raw); }
constexpr uint32_t HashOf(FixedVector2 v) { return HashOf(v.X) * 31u + HashOf(v.Y) + 16337u; }

namespace internal {

// For each place in the order of names, the place of that field in declared order.
template <class T>
constexpr auto FieldsByName() {
  return DescribeFields(base::Of<T>{}, [](const auto&... field) {
    const std::array<std::string_view, sizeof...(field)> names{field.Name...};
    std::array<size_t, sizeof...(field)> order{};
    for (size_t i = 0; i < order.size(); ++i) order[i] = i;
    std::sort(order.begin(), order.end(), [&](size_t a, size_t b) { return names[a] < names[b]; });
    return order;
  });
}

}  // namespace internal

template <Hashable T>
constexpr uint32_t HashOf(const T& value) {
  constexpr auto order = internal::FieldsByName<T>();
  return DescribeFields(base::Of<T>{}, [&](const auto&... field) {
    [[maybe_unused]] const std::array<uint32_t, sizeof...(field)> hashes{
        HashOf(value.*field.Pointer)...};
    uint32_t hash = HashSeed(base::Of<T>{});
    for (const size_t i : order) hash = hash * 31u + hashes[i];
    return hash;
  });
}

}  // namespace lockstep
