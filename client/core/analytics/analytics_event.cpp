/*
 * Turns the values of analytics events into JSON for reports and into plain texts. The JSON form
 * is the base: the text is made from it, except for enumerations and NaN, which would lose their
 * name or their meaning on the way. A list of parameters is converted value by value and keeps its
 * order.
 */
#include "client/core/analytics/analytics_event.h"

#include <cmath>
#include <type_traits>

namespace client {

base::Json ToJson(const AnalyticsValue& value) {
  return std::visit(
      [](const auto& v) -> base::Json {
        using T = std::decay_t<decltype(v)>;
        // Chosen at compile time for each type of the variant. A type without a branch of its own
        // goes to the last one and must convert to Json by itself.
        if constexpr (std::same_as<T, std::monostate>)
          return nullptr;
        else if constexpr (std::same_as<T, Decimal>)
          return base::Json::Number(v.ToText());
        else if constexpr (std::same_as<T, AnalyticsEnum>)
          return v.Number;
        else if constexpr (std::same_as<T, std::vector<int32_t>>)
          return base::Json::List({v.begin(), v.end()});
        else if constexpr (std::same_as<T, AnalyticsBackendValue>)
          return v.Json;
        else
          return v;
      },
      value);
}

base::Json ToJson(const AnalyticsParameters& parameters) {
  std::vector<base::Json::Member> members;
  members.reserve(parameters.size());
  for (const auto& [name, value] : parameters) members.push_back({name, ToJson(value)});
  return base::Json::Object(std::move(members));
}

std::optional<std::string> ToText(const AnalyticsValue& value) {
  // Must come before the JSON, which has only the number of the constant.
  if (const auto* constant = std::get_if<AnalyticsEnum>(&value)) return constant->Name;
  if (const auto* number = std::get_if<float>(&value); number && std::isnan(*number)) return "NaN";
  const base::Json json = ToJson(value);
  switch (json.Kind()) {
    // Both an empty value and a null sent by the backend end here; the caller decides what no text
    // means.
    case base::JsonKind::Null:
      return std::nullopt;
    case base::JsonKind::Text:
      return json.Text();
    case base::JsonKind::Bool:
      return json.Bool() ? "True" : "False";
    default:
      return json.ToText();
  }
}

}  // namespace client
