// Choosing by chance, and lines that cross. Not for the match: that one draws from its own chance.
#pragma once

#include <utility>

#include "base/error.h"
#include "client/names.h"
#include "engine/math/random.h"
#include "engine/math/vector.h"

namespace client {

struct BrackwenMath {
  // An item as often as its weight (a whole number) says. Of an empty list: a value of its own.
  template <class List, class WeightGetter>
  static typename List::value_type WeightedRandom(const List& items, WeightGetter weightGetter) {
    if (items.empty()) return {};
    int32_t total = 0;
    for (const auto& item : items)
      if (__builtin_add_overflow(total, weightGetter(item), &total))
        throw base::Error(base::ErrorKind::ArgumentOutOfRange, "The weights are too large");
    const float threshold = Random::Value() * static_cast<float>(total);
    int32_t sum = 0;
    for (const auto& item : items)
      if (threshold <= static_cast<float>(sum += weightGetter(item))) return item;
    return items[0];
  }

  template <class Array>
  static void ShuffleArray(Array& array) {
    for (int i = static_cast<int>(std::size(array)) - 1; i > 0; --i)
      std::swap(array[static_cast<size_t>(i)], array[static_cast<size_t>(Random::Int(0, i))]);
  }

  // Whether p1–p2 meets p3–p4, and where (else zero). Touching counts, parallels never meet.
  static bool LineSegmentsIntersection(Vector2 p1, Vector2 p2, Vector2 p3, Vector2 p4,
                                       Vector3& intersection);
};

}  // namespace client
