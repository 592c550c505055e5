// The tables of settings assets and components. Data files hold them as two lists, in the same
// order:
//
//   using MusicDictionary = SerializableDictionary<Track, Asset<SoundClip>>;
//   {"serializedKeys": ["Game", "Menu"], "serializedValues": ["sounds/Music/Game", "sounds/Music/Menu"]}
//
// SerializableDictionary is strict: lists of different length, or a key that stands there twice, are
// faults of the file. EngineSerializedDictionary (whose lists are "keyData" and "valueData") goes as
// far as the shorter list, and the last of two equal keys counts.
#pragma once

#include <string>
#include <vector>

#include "base/json_fields.h"
#include "base/ordered_map.h"
#include "client/names.h"

namespace client {

template <class TKey, class TValue>
class SerializableDictionary : public OrderedMap<TKey, TValue> {
  using OrderedMap<TKey, TValue>::OrderedMap;
};

template <class TKey, class TValue>
class EngineSerializedDictionary : public OrderedMap<TKey, TValue> {
  using OrderedMap<TKey, TValue>::OrderedMap;
};

// --- How they are read and written

struct StoredLists {
  std::vector<base::Json> Keys, Values;

  // Anything but these two lists is a fault.
  static StoredLists Of(const base::Json& json, std::string_view keysName,
                        std::string_view valuesName);
  // Throws the report of what stands where, if one list is longer.
  void CheckLengths() const;
};

template <class TKey, class TValue>
void ReadJson(base::JsonReader& reader, const base::Json& json,
              SerializableDictionary<TKey, TValue>& map) {
  map.clear();
  const StoredLists lists = StoredLists::Of(json, "serializedKeys", "serializedValues");
  lists.CheckLengths();
  map.reserve(lists.Keys.size());  // values stay where they are read
  for (size_t i = 0; i < lists.Keys.size(); ++i) {
    TKey key{};
    if (reader.Read(lists.Keys[i], key, i)) reader.Read(lists.Values[i], map.Add(key), i);
  }
}

template <class TKey, class TValue>
void ReadJson(base::JsonReader& reader, const base::Json& json,
              EngineSerializedDictionary<TKey, TValue>& map) {
  map.clear();
  const StoredLists lists = StoredLists::Of(json, "keyData", "valueData");
  map.reserve(lists.Keys.size());
  for (size_t i = 0; i < lists.Keys.size() && i < lists.Values.size(); ++i) {
    TKey key{};
    if (reader.Read(lists.Keys[i], key, i)) reader.Read(lists.Values[i], map[key] = TValue{}, i);
  }
}

template <class TKey, class TValue>
base::Json WriteLists(base::JsonWriter& writer, const OrderedMap<TKey, TValue>& map,
                      std::string keysName, std::string valuesName) {
  std::vector<base::Json> keys, values;
  for (const auto& [key, value] : map) {
    keys.push_back(writer.Write(key));
    values.push_back(writer.Write(value));
  }
  return base::Json::Object({{std::move(keysName), base::Json::List(std::move(keys))},
                             {std::move(valuesName), base::Json::List(std::move(values))}});
}
template <class TKey, class TValue>
base::Json WriteJson(base::JsonWriter& writer, const SerializableDictionary<TKey, TValue>& map) {
  return WriteLists(writer, map, "serializedKeys", "serializedValues");
}
template <class TKey, class TValue>
base::Json WriteJson(base::JsonWriter& writer,
                     const EngineSerializedDictionary<TKey, TValue>& map) {
  return WriteLists(writer, map, "keyData", "valueData");
}

}  // namespace client
