// A map that keeps the order in which keys were added. A value that is replaced keeps its place. For
// tables of up to a hundred entries: it looks at one after the other.
//
//   OrderedMap<std::string, int> prices;
//   prices["coin"] = 3;                          // adds or replaces
//   if (const int* price = prices.Find("coin")) ...
//   for (const auto& [name, price] : prices) ...
#pragma once

#include <initializer_list>
#include <utility>
#include <vector>

#include "base/error.h"

namespace base {

template <class TKey, class TValue>
class OrderedMap {
 public:
  using key_type = TKey;
  using mapped_type = TValue;
  using value_type = std::pair<TKey, TValue>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> content) {
    for (const auto& [key, value] : content) (*this)[key] = value;
  }

  // None where the key is missing.
  template <class K>
  const TValue* Find(const K& key) const {
    for (const value_type& pair : pairs)
      if (pair.first == key) return &pair.second;
    return nullptr;
  }
  template <class K>
  TValue* Find(const K& key) {
    return const_cast<TValue*>(std::as_const(*this).Find(key));
  }
  template <class K>
  bool Contains(const K& key) const {
    return Find(key) != nullptr;
  }

  // An Error where the key is missing.
  template <class K>
  const TValue& At(const K& key) const {
    if (const TValue* found = Find(key)) return *found;
    throw Error(ErrorKind::KeyNotFound, "The given key was not present");
  }

  TValue& operator[](const TKey& key) {
    if (TValue* found = Find(key)) return *found;
    return pairs.emplace_back(key, TValue{}).second;
  }
  // An Error where the key is there already.
  TValue& Add(const TKey& key, TValue value = {}) {
    if (Find(key))
      throw Error(ErrorKind::DuplicateKey, "An item with the same key has already been added");
    return pairs.emplace_back(key, std::move(value)).second;
  }
  // As std::map has it.
  std::pair<typename std::vector<value_type>::iterator, bool> try_emplace(const TKey& key) {
    if (TValue* found = Find(key)) {
      for (auto at = pairs.begin();; ++at)
        if (&at->second == found) return {at, false};
    }
    pairs.emplace_back(key, TValue{});
    return {pairs.end() - 1, true};
  }
  bool Remove(const TKey& key) {
    return std::erase_if(pairs, [&](const value_type& pair) { return pair.first == key; }) > 0;
  }

  size_t size() const { return pairs.size(); }
  bool empty() const { return pairs.empty(); }
  void clear() { pairs.clear(); }
  void reserve(size_t count) { pairs.reserve(count); }
  auto begin() { return pairs.begin(); }
  auto end() { return pairs.end(); }
  auto begin() const { return pairs.begin(); }
  auto end() const { return pairs.end(); }

  bool operator==(const OrderedMap&) const = default;

 private:
  std::vector<value_type> pairs;
};

}  // namespace base
