/*
 * Merges tables of properties and carries single values through JSON without losing their type.
 * JSON has one kind of number, so floats and whole numbers are told apart by their spelling alone:
 * the writer gives a float a point or an exponent, and the reader looks for one.
 */
#include "protocol/property_table.h"

namespace protocol {

void Merge(PropertyTable& properties, const PropertyTable& changes) {
  for (const auto& [key, value] : changes) {
    if (value.IsNone()) {
      properties.Remove(key);
    } else {
      properties[key] = value;
    }
  }
}

// A number with a point or an exponent is a float, one without a whole number.
void ReadJson(base::JsonReader&, const base::Json& json, PropertyValue& value) {
  switch (json.Kind()) {
    case base::JsonKind::Null:
      value = {};
      return;
    case base::JsonKind::Bool:
      value = json.Bool();
      return;
    case base::JsonKind::Text:
      value = json.Text();
      return;
    case base::JsonKind::Number:
      // 1000.0 and 1e3 become floats, 1000 an int32_t.
      if (json.NumberText().find_first_of(".eE") != std::string::npos) {
        value = json.Float();
      } else {
        value = json.Int<int32_t>();
      }
      return;
    default:
      throw base::Error(base::ErrorKind::InvalidCast, "a property is a single value");
  }
}

base::Json WriteJson(base::JsonWriter&, const PropertyValue& value) {
  return std::visit(
      []<class T>(const T& content) -> base::Json {
        if constexpr (std::same_as<T, std::monostate>) {
          return {};
        } else if constexpr (std::same_as<T, float>) {
          const base::Json json = content;
          // A float whose text is "1000" goes out as 1000.0; without the ending it would come back
          // as an int32_t, and Get<float> would throw.
          if (json.IsNull() || json.NumberText().find_first_of(".eE") != std::string::npos)
            return json;
          return base::Json::Number(json.NumberText() + ".0");
        } else {
          return content;
        }
      },
      value.content);
}

}  // namespace protocol
