// Whole powers, and choices by weight. Each choice takes one draw; the two forms differ at exact
// borders, so don't swap them.
#pragma once

#include <vector>

#include "lockstep/math/fixed_random.h"

namespace simulation {

struct MathUtils {
  // Wraps at 32 bits; 0 for a negative exponent.
  static constexpr int32_t Pow(int32_t x, int32_t exponent) {
    if (exponent < 0) return 0;
    uint32_t result = 1;
    for (auto base = static_cast<uint32_t>(x); exponent != 0; exponent >>= 1, base *= base)
      if (exponent & 1) result *= base;
    return static_cast<int32_t>(result);
  }

  // The first index at which the weights so far reach the draw; -1, and no draw, for an empty list.
  static int WeightedRandomIndex(lockstep::FrameRandom& rng, const std::vector<int>& weights) {
    if (weights.empty()) return -1;
    int64_t sum = 0;
    for (const int weight : weights) sum += weight;
    const int64_t target = rng.Next().Raw * sum;
    int64_t reached = 0;
    for (size_t i = 0; i < weights.size(); ++i) {
      reached += weights[i];
      if (reached * 65536 >= target) return static_cast<int>(i);
    }
    return 0;
  }

  // Of items that carry a Weight; null for an empty list.
  template <class Item>
  static const Item* WeightedRandom(lockstep::FrameRandom& rng, const std::vector<Item>& items) {
    std::vector<int> weights;
    for (const Item& item : items) weights.push_back(item.Weight);
    const int index = WeightedRandomIndex(rng, weights);
    return index < 0 ? nullptr : &items[static_cast<size_t>(index)];
  }

  // Subtracts weight by weight: an item of weight 0 isn't taken on the way. `items` must not be
  // empty.
  template <class Items, class WeightOf>
  static auto& WeightedRandom(Items& items, lockstep::FrameRandom& rng, WeightOf&& weightOf) {
    int64_t total = 0;
    for (const auto& item : items) total += weightOf(item);
    int64_t target = rng.Next().Raw * total;
    auto last = items.begin();
    for (auto i = items.begin(); i != items.end(); ++i) {
      const int64_t weight = static_cast<int64_t>(weightOf(*i)) * 65536;
      if (target < weight) return *i;
      target -= weight;
      last = i;
    }
    return *last;
  }
};

}  // namespace simulation
