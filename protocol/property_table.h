// Properties of a room or its members, by name. Their types matter as much as their values, and stay
// on the way from one device to another: a rating of 1000 arrives as a float.
//
//   PropertyTable properties{{"Name", "Mila"}, {"MMR", 1000.0f}, {"BoosterType", BoosterType::Gunner}};
//   float rating = Get<float>(properties, "MMR");  // an Error where it is missing, or no float
//
// Enumerations go as their numbers.
#pragma once

#include <string>
#include <type_traits>
#include <variant>

#include "base/json_fields.h"
#include "base/ordered_map.h"

namespace protocol {

class PropertyValue {
 public:
  PropertyValue() = default;  // none: what a property that was taken away has
  PropertyValue(bool value) : content(value) {}
  PropertyValue(int32_t value) : content(value) {}
  PropertyValue(float value) : content(value) {}
  PropertyValue(std::string value) : content(std::move(value)) {}
  PropertyValue(const char* value) : content(std::string(value)) {}
  template <class E>
  requires std::is_enum_v<E> PropertyValue(E value) : content(static_cast<int32_t>(value)) {}
  template <class T>
  PropertyValue(const std::optional<T>& value) {
    if (value) *this = PropertyValue(*value);
  }

  bool IsNone() const { return content.index() == 0; }
  // The value, when it is of exactly this type.
  template <class T>
  std::optional<T> As() const {
    if constexpr (std::is_enum_v<T>) {
      if (const int32_t* number = std::get_if<int32_t>(&content)) return static_cast<T>(*number);
    } else {
      if (const T* value = std::get_if<T>(&content)) return *value;
    }
    return std::nullopt;
  }

  bool operator==(const PropertyValue&) const = default;

 private:
  std::variant<std::monostate, bool, int32_t, float, std::string> content;

  friend void ReadJson(base::JsonReader& reader, const base::Json& json, PropertyValue& value);
  friend base::Json WriteJson(base::JsonWriter& writer, const PropertyValue& value);
};

using PropertyTable = base::OrderedMap<std::string, PropertyValue>;

// An Error where the property is missing or of another type.
template <class T>
T Get(const PropertyTable& properties, const std::string& key) {
  const PropertyValue* value = properties.Find(key);
  if (const std::optional<T> found = value ? value->As<T>() : std::nullopt) return *found;
  throw base::Error(base::ErrorKind::InvalidCast,
                    "the property \"" + key + "\" is missing or of another type");
}
template <class T>
T Get(const PropertyTable& properties, const std::string& key, T otherwise) {
  const PropertyValue* value = properties.Find(key);
  return value ? value->As<T>().value_or(std::move(otherwise)) : std::move(otherwise);
}

// Takes over `changes`, of which a none takes its property away.
void Merge(PropertyTable& properties, const PropertyTable& changes);

}  // namespace protocol
