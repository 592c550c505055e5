// A JSON document. Members keep their order and numbers their digits, so that money stays exact and
// a 64-bit id doesn't bend. To fill and write the program's own types, see json_fields.h.
//
//   Json json = Json::Parse(text);                 // throws an Error that names line and column
//   if (const Json* name = json.Find("name")) Greet(name->Text());
//   Json answer = Json::Object({{"id", 7}, {"tags", Json::List({"new", "hot"})}});
//   std::string text = answer.ToText();            // always a valid document
#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

#include "base/fields.h"

namespace base {

enum class JsonKind { Null, Bool, Number, Text, List, Object };
ENUM_NAMES(JsonKind, Null, Bool, Number, Text, List, Object)

class Json {
 public:
  struct Member;

  // Deeper nesting and longer documents are errors: what comes from outside must not eat the
  // machine.
  static constexpr size_t MaxDepth = 200;
  static constexpr size_t DefaultMaxBytes = 64 << 20;
  static Json Parse(std::string_view text, size_t maxBytes = DefaultMaxBytes);

  // One line, or indented for people.
  std::string ToText(bool indented = false) const;

  Json() {
  }  // null. Not "= default": g++ 12 then leaves `constant ? json : Json()` unmade in templates
  Json(std::nullptr_t) {}
  template <std::same_as<bool> T>
  Json(T value) : content(value) {}
  template <std::integral T>
  requires(!std::same_as<T, bool>) Json(T value) : content(Digits{std::to_string(value)}) {}
  Json(double value);  // null for what is no number: infinity and its like
  Json(float value);
  template <std::convertible_to<std::string_view> T>
  Json(const T& text) : content(std::string(std::string_view(text))) {}

  static Json List(std::vector<Json> items = {});
  static Json Object();
  static Json Object(std::vector<Member> members);
  static Json Number(std::string digits);  // as it stands; null when it isn't a JSON number

  JsonKind Kind() const { return static_cast<JsonKind>(content.index()); }
  bool IsNull() const { return Kind() == JsonKind::Null; }

  // Each of these throws an Error of kind InvalidCast on a document of another kind.
  bool Bool() const;
  const std::string& Text() const;
  const std::string& NumberText() const;
  double Double() const;
  float Float() const;  // also throws for what is too large for it
  template <std::integral T = int64_t>
  T Int() const {  // also throws for a fraction, and for what T can't hold
    return static_cast<T>(whole(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
  }
  const std::vector<Json>& Items() const;
  std::vector<Json>& Items();
  const std::vector<Member>& Members() const;
  std::vector<Member>& Members();

  // The member of that exact name; none where it is missing, and in what isn't an object.
  const Json* Find(std::string_view name) const;
  // Sets a member, or adds it at the end.
  void Set(std::string_view name, Json value);
  // Takes a member out of the object.
  std::optional<Json> Take(std::string_view name);

  // Equal in kind, digits, and order of members.
  bool operator==(const Json& other) const;

 private:
  uint64_t whole(int64_t lowest, uint64_t highest) const;
  template <JsonKind kind>
  const auto& get() const;

  struct Digits {
    std::string Text;
    bool operator==(const Digits&) const = default;
  };
  // In the order of JsonKind.
  std::variant<std::monostate, bool, Digits, std::string, std::vector<Json>, std::vector<Member>>
      content;
};

struct Json::Member {
  std::string Name;
  Json Value;
  bool operator==(const Member&) const = default;
};

}  // namespace base
