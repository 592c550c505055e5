#pragma once

namespace client {

struct DictionaryExtensions {
  // The value of the key. Where there is none, the factory is called once, and its value added.
  template <class Map, class Factory>
  static typename Map::mapped_type& GetOrAdd(Map& map, const typename Map::key_type& key,
                                             Factory&& valueFactory) {
    if constexpr (requires { map.Find(key); }) {  // an ordered one
      if (auto* found = map.Find(key)) return *found;
      return map.Add(key, valueFactory());
    } else {
      if (const auto found = map.find(key); found != map.end()) return found->second;
      return map.emplace(key, valueFactory()).first->second;
    }
  }
};

}  // namespace client
