// Fills any described type (fields.h) from a JSON document, and writes it as one.
//
//   ReadFields(json, score);           // throws one Error that lists every fault with its path
//   Json json = WriteFields(score);
//
// Fields may be numbers, texts, enumerations (by name or number), std::optional, lists, std::array,
// maps (a vector of pairs is a map that keeps its order), described types, Json itself, and objects
// held by a base class (class_registry.h). What the document doesn't name keeps its value. A type
// with a public `OnRead()` gets that call once its fields are filled without a fault; what it
// throws is a fault of the document.
//
// For several files, or kinds of field that need something of the caller's:
//
//   JsonReader reader;
//   reader.Provide(assetNames);        // found by its type: reader.Get<AssetNames>()
//   for (...)
//     if (auto json = reader.Load(path)) reader.Read(*json, *asset);
//   reader.ThrowFaults();              // those of all files
//
// An upper layer adds a kind by two functions beside the type, in its namespace:
//
//   void ReadJson(base::JsonReader& reader, const base::Json& json, FixedPoint& value);
//   base::Json WriteJson(base::JsonWriter& writer, const FixedPoint& value);
//
// They go before every other form, may be templates (`AssetRef<T>&`), and serve derived types too.
// What ReadJson throws, or tells by `reader.Fault(text)`, is listed with file and path. Each value
// is filled where it stays, so a reference to something that is read later may keep the address of
// its field.
#pragma once

#include <any>
#include <array>
#include <span>
#include <type_traits>
#include <typeinfo>
#include <utility>

#include "base/json.h"

namespace base {

// Strict is for authored files: an unknown name is a fault. Lenient is for a server's answers:
// unknown names are passed over, a name without an exact match is matched without regard to case,
// null changes nothing.
enum class JsonMode { Strict, Lenient };

// What the caller gives to the readers and writers of its own kinds, found by its type.
class JsonContext {
 public:
  template <class T>
  void Provide(T& thing) {
    static_assert(sizeof(T) > 0, "include its header");
    things.emplace_back(&thing);
  }
  template <class T>
  T* Find() const {  // the one provided last, or none
    static_assert(sizeof(T) > 0, "include its header");
    for (size_t i = things.size(); i-- > 0;)
      if (T* const* found = std::any_cast<T*>(&things[i])) return *found;
    return nullptr;
  }
  template <class T>
  T& Get() const {
    if (T* found = Find<T>()) return *found;
    failMissing(typeid(T));
  }

 private:
  [[noreturn]] static void failMissing(const std::type_info& type);
  std::vector<std::any> things;
};

class JsonReader : public JsonContext {
 public:
  explicit JsonReader(JsonMode mode = JsonMode::Strict) : Mode(mode) {}
  const JsonMode Mode;

  // A document from a file, or from text that goes by that name in faults. None when it can't be
  // read, which is a fault like any other. The faults that follow are counted to this file.
  std::optional<Json> Load(const std::string& path);
  std::optional<Json> Parse(const std::string& text, std::string fileName);

  // Fills a value of any kind; false when there was a fault in it. Name or index is its place in
  // what is being read, for the path of faults.
  template <class T>
  bool Read(const Json& json, T& value) {
    return read(json, &value, fill<T>);
  }
  template <class T>
  bool Read(const Json& json, T& value, std::string_view name) {
    return readAt({name, 0}, json, &value, fill<T>);
  }
  template <class T>
  bool Read(const Json& json, T& value, size_t index) {
    return readAt({{}, index}, json, &value, fill<T>);
  }

  // The described fields, also of a type that has a ReadJson of its own.
  template <Described T>
  void ReadFields(const Json& json, T& value);

  // The place that is being read, to begin a message with: "modes/score.json: Rules[2].Duration: "
  std::string Where() const;
  // Notes a fault there.
  void Fault(std::string_view text);
  // "modes/score.json: Rules[2].Duration: a number is expected, not a text"
  const std::vector<std::string>& Faults() const { return faults; }
  // One Error that lists them all, if there are any.
  void ThrowFaults() const;

 private:
  using Filler = void (*)(JsonReader&, const Json&, void* value);
  struct Place {
    std::string_view Name;
    size_t Index;
  };
  struct FieldToFill {
    std::string_view Name;
    void* Value;
    Filler Fill;
  };

  bool read(const Json& json, void* value, Filler filler);
  bool readAt(Place place, const Json& json, void* value, Filler filler);
  bool readFields(const Json& json, std::span<const FieldToFill> fields);
  void faultAt(std::string_view name, std::string_view text);
  // The place of a name among others; throws when it isn't there.
  size_t pick(std::string_view name, std::span<const std::string_view> names) const;
  [[noreturn]] static void failCount(size_t expected, size_t found);

  template <class T>
  static void fill(JsonReader& reader, const Json& json, void* value) {
    reader.fillValue(json, *static_cast<T*>(value));
  }
  template <class T>
  void fillValue(const Json& json, T& value);
  template <class T>
  void fillMap(const Json& json, T& map);

  std::string file;
  std::vector<Place> places;
  std::vector<std::string> faults;
};

class JsonWriter : public JsonContext {
 public:
  bool EnumsAsNumbers = false;

  template <class T>
  Json Write(const T& value);

  // The described fields, also of a type that has a WriteJson of its own.
  template <Described T>
  Json WriteFields(const T& value);
};

template <class T>
void ReadFields(const Json& json, T& value, JsonMode mode = JsonMode::Strict) {
  JsonReader reader(mode);
  reader.Read(json, value);
  reader.ThrowFaults();
}

template <class T>
Json WriteFields(const T& value) {
  return JsonWriter().Write(value);
}

template <Described T>
void JsonReader::ReadFields(const Json& json, T& value) {
  std::array<FieldToFill, FieldCount<T>> fields;
  [[maybe_unused]] size_t count = 0;
  ForEachField(value, [&](std::string_view name, auto& field) {
    fields[count++] = {name, &field, fill<std::remove_reference_t<decltype(field)>>};
  });
  [[maybe_unused]] bool complete = readFields(json, fields);
  if constexpr (requires { value.OnRead(); })
    if (complete) value.OnRead();
}

// A std::map, or a vector of pairs.
template <class T>
concept JsonMap = requires {
  typename T::value_type::second_type;
};

// The forms in their order of precedence. Json's own accessors throw when the document holds
// another kind.
template <class T>
void JsonReader::fillValue(const Json& json, T& value) {
  if constexpr (requires(JsonReader & reader) { ReadJson(reader, json, value); }) {
    ReadJson(*this, json, value);
  } else if constexpr (std::same_as<T, Json>) {
    value = json;
  } else if constexpr (requires { value.has_value(); }) {
    if (json.IsNull()) {
      value.reset();
    } else {
      fillValue(json, value.emplace());
    }
  } else if (json.IsNull() && Mode == JsonMode::Lenient) {
    return;
  } else if constexpr (std::same_as<T, bool>) {
    value = json.Bool();
  } else if constexpr (std::integral<T>) {
    value = json.Int<T>();
  } else if constexpr (std::same_as<T, float>) {
    value = json.Float();
  } else if constexpr (std::same_as<T, double>) {
    value = json.Double();
  } else if constexpr (std::same_as<T, std::string>) {
    value = json.Text();
  } else if constexpr (std::is_enum_v<T>) {
    if constexpr (NamedEnum<T>) {
      if (json.Kind() == JsonKind::Text) {
        constexpr auto entries = DescribeEnum(Of<T>{});
        std::array<std::string_view, entries.size()> names;
        for (size_t i = 0; i < names.size(); ++i) names[i] = entries[i].Name;
        value = entries[pick(json.Text(), names)].Value;
        return;
      }
    }
    value = static_cast<T>(json.Int<std::underlying_type_t<T>>());
  } else if constexpr (Described<T>) {
    ReadFields(json, value);
  } else if constexpr (JsonMap<T>) {
    fillMap(json, value);
  } else if constexpr (requires { std::tuple_size<T>::value; }) {
    const auto& items = json.Items();
    if (items.size() != value.size()) failCount(value.size(), items.size());
    for (size_t i = 0; i < items.size(); ++i) Read(items[i], value[i], i);
  } else if constexpr (std::same_as<T, std::vector<bool>>) {
    value.clear();
    for (const Json& item : json.Items()) value.push_back(item.Bool());
  } else if constexpr (requires { value.resize(0); }) {
    const auto& items = json.Items();
    value.clear();
    value.resize(items.size());
    for (size_t i = 0; i < items.size(); ++i) Read(items[i], value[i], i);
  } else {
    static_assert(!sizeof(T), "no JSON form: name its fields (fields.h), or give it a ReadJson");
  }
}

template <class T>
void JsonReader::fillMap(const Json& json, T& map) {
  const auto& members = json.Members();
  map.clear();
  if constexpr (requires { map.reserve(0); }) map.reserve(members.size());
  for (const auto& [name, item] : members) {
    using Key = std::remove_const_t<typename T::value_type::first_type>;
    Key key{};
    Json text = name;
    if constexpr (std::is_arithmetic_v<Key> || std::is_enum_v<Key>)
      if (Json digits = Json::Number(name); !digits.IsNull()) text = digits;
    if (!Read(text, key, name)) continue;
    if constexpr (requires { map.try_emplace(key); }) {
      auto [entry, isNew] = map.try_emplace(std::move(key));
      if (!isNew && Mode == JsonMode::Strict) faultAt(name, "stands there twice");
      Read(item, entry->second, name);
    } else {
      Read(item, map.emplace_back(std::move(key), typename T::value_type::second_type{}).second,
           name);
    }
  }
}

template <Described T>
Json JsonWriter::WriteFields(const T& value) {
  std::vector<Json::Member> members;
  members.reserve(FieldCount<T>);
  ForEachField(value, [&](std::string_view name, const auto& field) {
    members.push_back({std::string(name), Write(field)});
  });
  return Json::Object(std::move(members));
}

template <class T>
Json JsonWriter::Write(const T& value) {
  if constexpr (requires(JsonWriter & writer) { WriteJson(writer, value); }) {
    return WriteJson(*this, value);
  } else if constexpr (std::same_as<T, Json> || std::is_arithmetic_v<T> ||
                       std::same_as<T, std::string>) {
    return value;
  } else if constexpr (requires { value.has_value(); }) {
    return value ? Write(*value) : Json();
  } else if constexpr (std::is_enum_v<T>) {
    if constexpr (NamedEnum<T>)
      if (!EnumsAsNumbers && Parse<T>(NameOf(value))) return NameOf(value);
    return static_cast<std::underlying_type_t<T>>(value);
  } else if constexpr (Described<T>) {
    return WriteFields(value);
  } else if constexpr (JsonMap<T>) {
    std::vector<Json::Member> members;
    for (const auto& [key, item] : value) {
      Json name = Write(key);
      members.push_back({name.Kind() == JsonKind::Text ? name.Text() : name.ToText(), Write(item)});
    }
    return Json::Object(std::move(members));
  } else {
    std::vector<Json> items;
    for (const auto& item : value) items.push_back(Write(item));
    return Json::List(std::move(items));
  }
}

}  // namespace base
