#pragma once

#include <limits>

namespace client {

struct CollectionExtensions {
  // The element with the smallest value, the first one of equals; a value of its own (for pointers
  // none) when there is nothing to choose.
  template <class Collection, class Predicate>
  static auto ObjectMin(const Collection& collection, Predicate predicate) {
    typename Collection::value_type smallest{};
    float bound = std::numeric_limits<float>::max();
    for (const auto& element : collection)
      if (const float value = predicate(element); value < bound) {
        bound = value;
        smallest = element;
      }
    return smallest;
  }
};

}  // namespace client
