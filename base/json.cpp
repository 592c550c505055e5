/*
 * Turns text into a Json tree and back, and gives checked access to what the tree holds.
 * Json::Parse runs nlohmann's event parser over a Builder, which puts each value in its place as
 * the event arrives, and ToText walks the finished tree recursively through Write. Numbers are
 * held as digits and converted only when a caller asks for Double, Float or Int. The typed
 * accessors share one checked get, whose error names both the wanted and the found kind. Members
 * are searched from the front, so the first of equal names is the one that Find, Set and Take work
 * on.
 */
#include "base/json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

#include "base/error.h"

namespace base {
namespace {

// Builds the document from the parser's events, which hand over the digits of fractions and big
// numbers.
class Builder : public nlohmann::json_sax<nlohmann::json> {
 public:
  Json Root;

  bool null() override { return add(Json()); }
  bool boolean(bool value) override { return add(value); }
  bool number_integer(int64_t value) override { return add(value); }
  bool number_unsigned(uint64_t value) override { return add(value); }
  // The double is passed over because it may be rounded already: 12345678901234567890123 survives
  // only in its digits.
  bool number_float(double, const std::string& digits) override {
    return add(Json::Number(digits));
  }
  bool string(std::string& text) override { return add(text); }
  bool binary(nlohmann::json::binary_t&) override { return false; }
  bool start_object(size_t) override { return open(Json::Object()); }
  bool start_array(size_t) override { return open(Json::List()); }
  bool end_object() override { return close(); }
  bool end_array() override { return close(); }
  // Adds the member with a null as placeholder. The next event brings its value, and next() finds
  // the place as the last member. A repeated name becomes a second member here.
  bool key(std::string& name) override {
    parents.back()->Members().push_back({std::move(name), {}});
    return true;
  }
  bool parse_error(size_t, const std::string&, const nlohmann::json::exception& error) override {
    // "[json.exception.parse_error.101] parse error at line 1, column 2: ..."
    std::string_view text = error.what();
    throw Error(std::string(text.substr(text.find("] ") + 2)));
  }

 private:
  // The place of the next value: the root, the member just named, or a new item.
  Json& next() {
    if (parents.empty()) return Root;
    Json& parent = *parents.back();
    if (parent.Kind() == JsonKind::Object) return parent.Members().back().Value;
    return parent.Items().emplace_back();
  }
  bool add(Json value) {
    next() = std::move(value);
    return true;
  }
  bool open(Json value) {
    // There is one parent for each open list or object, so 200 levels pass and opening the 201st
    // throws.
    if (parents.size() == Json::MaxDepth)
      throw Error("the document is nested deeper than " + std::to_string(Json::MaxDepth) +
                  " levels");
    Json& place = next();
    place = std::move(value);
    // This must be the address inside the tree, not that of the argument, since the following
    // events fill the container through it.
    parents.push_back(&place);
    return true;
  }
  bool close() {
    parents.pop_back();
    return true;
  }

  std::vector<Json*>
      parents;  // their addresses hold: a list grows only while none of its items is open
};

bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// -?(0|[1-9][0-9]*)(\.[0-9]+)?([eE][+-]?[0-9]+)?
bool IsNumber(std::string_view text) {
  size_t at = text.starts_with('-') ? 1 : 0;
  auto digits = [&] {
    size_t start = at;
    while (at < text.size() && IsDigit(text[at])) ++at;
    return at - start;
  };
  bool leadingZero = at < text.size() && text[at] == '0';
  size_t whole = digits();
  if (whole == 0 || (leadingZero && whole > 1)) return false;
  if (at < text.size() && text[at] == '.') {
    ++at;
    if (digits() == 0) return false;
  }
  if (at < text.size() && (text[at] == 'e' || text[at] == 'E')) {
    ++at;
    if (at < text.size() && (text[at] == '+' || text[at] == '-')) ++at;
    if (digits() == 0) return false;
  }
  // Anything left over, such as the space in "1 ", makes the whole text invalid.
  return at == text.size();
}

// Without a precision, to_chars gives the shortest digits that read back as the same T. The float
// 0.1f becomes "0.1", where widening it to double first would give 0.10000000149011612. JSON has
// no infinity or NaN, so those become null.
template <std::floating_point T>
Json FromFloat(T value) {
  if (!std::isfinite(value)) return {};
  char text[64];
  return Json::Number(std::string(text, std::to_chars(text, std::end(text), value).ptr));
}

void WriteText(const std::string& text, std::string& out) {
  // Printable ASCII without quote and backslash needs no escapes and is copied as it stands; other
  // texts take the slower way through nlohmann.
  bool plain = std::all_of(text.begin(), text.end(),
                           [](char c) { return c >= ' ' && c < 127 && c != '"' && c != '\\'; });
  if (plain) {
    out.append("\"").append(text).append("\"");
  } else {  // bytes that aren't UTF-8 become U+FFFD
    out += nlohmann::json(text).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
  }
}

// The depth is the number of containers around the value, at two spaces each. Indented, {"a":[1]}
// puts "a" behind two spaces and the 1 behind four.
void Write(const Json& json, bool indented, size_t depth, std::string& out) {
  auto newLine = [&](size_t level) {
    if (indented) out.append("\n").append(2 * level, ' ');
  };
  auto all = [&](char open, const auto& parts, char close, auto&& writePart) {
    out += open;
    for (const auto& part : parts) {
      // The parts lie side by side in a vector, so the address tells the first one, which gets no
      // comma.
      if (&part != parts.data()) out += ',';
      newLine(depth + 1);
      writePart(part);
    }
    // An empty container closes on its own line, as [] or {}, even when indented.
    if (!parts.empty()) newLine(depth);
    out += close;
  };
  switch (json.Kind()) {
    case JsonKind::Null:
      out += "null";
      break;
    case JsonKind::Bool:
      out += json.Bool() ? "true" : "false";
      break;
    case JsonKind::Number:
      out += json.NumberText();
      break;
    case JsonKind::Text:
      WriteText(json.Text(), out);
      break;
    case JsonKind::List:
      all('[', json.Items(), ']', [&](const Json& item) { Write(item, indented, depth + 1, out); });
      break;
    case JsonKind::Object:
      all('{', json.Members(), '}', [&](const Json::Member& member) {
        WriteText(member.Name, out);
        out += indented ? ": " : ":";
        Write(member.Value, indented, depth + 1, out);
      });
      break;
  }
}

std::string_view WithArticle(JsonKind kind) {
  switch (kind) {
    case JsonKind::Null:
      return "null";
    case JsonKind::Bool:
      return "true or false";
    case JsonKind::Number:
      return "a number";
    case JsonKind::Text:
      return "a text";
    case JsonKind::List:
      return "a list";
    case JsonKind::Object:
      return "an object";
  }
  return "nothing";
}

}  // namespace

Json Json::Parse(std::string_view text, size_t maxBytes) {
  // A text of exactly maxBytes still passes. The check comes before any of the tree is built.
  if (text.size() > maxBytes)
    throw Error("the document is larger than " + std::to_string(maxBytes) + " bytes");
  Builder builder;
  nlohmann::json::sax_parse(text, &builder);
  return std::move(builder.Root);
}

std::string Json::ToText(bool indented) const {
  std::string out;
  Write(*this, indented, 0, out);
  return out;
}

Json::Json(double value) : Json(FromFloat(value)) {}
Json::Json(float value) : Json(FromFloat(value)) {}

Json Json::List(std::vector<Json> items) {
  Json json;
  json.content = std::move(items);
  return json;
}

Json Json::Object() { return Object(std::vector<Member>()); }
Json Json::Object(std::vector<Member> members) {
  Json json;
  json.content = std::move(members);
  return json;
}

Json Json::Number(std::string digits) {
  Json json;
  // Digits that fail the check leave the default null, which fillMap uses to tell whether a member
  // name is a number.
  if (IsNumber(digits)) json.content = Digits{std::move(digits)};
  return json;
}

// The kind serves as index into content, so JsonKind and the variant must keep the same order. The
// return type is deduced, so this definition has to stand before the accessors that use it.
template <JsonKind kind>
const auto& Json::get() const {
  if (Kind() != kind)
    throw Error(ErrorKind::InvalidCast, std::string(WithArticle(kind)) + " is expected, not " +
                                            std::string(WithArticle(Kind())));
  return *std::get_if<static_cast<size_t>(kind)>(&content);
}

bool Json::Bool() const { return get<JsonKind::Bool>(); }
const std::string& Json::Text() const { return get<JsonKind::Text>(); }
const std::string& Json::NumberText() const { return get<JsonKind::Number>().Text; }
const std::vector<Json>& Json::Items() const { return get<JsonKind::List>(); }
const std::vector<Json::Member>& Json::Members() const { return get<JsonKind::Object>(); }
// The cast only takes off the const that get adds. This overload runs on a Json that isn't const,
// so writing through the reference is allowed.
std::vector<Json>& Json::Items() { return const_cast<std::vector<Json>&>(get<JsonKind::List>()); }
std::vector<Json::Member>& Json::Members() {
  return const_cast<std::vector<Member>&>(get<JsonKind::Object>());
}

double Json::Double() const {
  const std::string& digits = NumberText();
  double value = 0;
  auto result = std::from_chars(digits.data(), digits.data() + digits.size(), value);
  if (result.ec == std::errc()) return value;
  // Too small to tell from zero, or beyond all doubles.
  size_t exponent = digits.find_first_of("eE");
  if (exponent != std::string::npos && digits[exponent + 1] == '-') return 0;
  throw Error::OutOfRange("value", digits, digits + " is too large");
}

float Json::Float() const {
  const double value = Double();
  // Compared as a double first, because converting a value beyond float's range is undefined; 1e39
  // throws here.
  if (std::abs(value) <= std::numeric_limits<float>::max()) return static_cast<float>(value);
  throw Error::OutOfRange("value", NumberText(), NumberText() + " is too large");
}

// Gives the value as 64 bits that Int casts back to T: -1 travels as 2^64-1 and becomes -1 again.
// Plain digits are tried as unsigned, then as signed. For Int<int8_t> the bounds are -128 and 127,
// so "200" fits the unsigned form, exceeds the highest and reaches the last throw.
uint64_t Json::whole(int64_t lowest, uint64_t highest) const {
  const std::string& digits = NumberText();
  const char* end = digits.data() + digits.size();
  auto fits = [&](auto& value) {
    auto result = std::from_chars(digits.data(), end, value);
    // from_chars stops at the first character that it can't use. In "1e3" it reads 1 and stops at
    // the e, so without the test for the end this would pass as 1.
    return result.ec == std::errc() && result.ptr == end;
  };
  int64_t small = 0;
  uint64_t large = 0;
  if (fits(large)) {
    if (large <= highest) return large;
  } else if (fits(small)) {
    if (small >= lowest) return static_cast<uint64_t>(small);
  } else if (digits.find_first_of(".eE") != std::string::npos) {
    double value = Double();
    // Beyond 2^53 a double no longer holds each whole number, so such forms are refused. 1.5e1
    // becomes 15 and goes through the range check again as plain digits; 1.5 throws.
    if (value != std::trunc(value) || std::abs(value) > 0x1p53)
      throw Error::OutOfRange("value", digits, digits + " is not a whole number");
    return Json(static_cast<int64_t>(value)).whole(lowest, highest);
  }
  throw Error::OutOfRange(
      "value", digits,
      digits + " is not between " + std::to_string(lowest) + " and " + std::to_string(highest));
}

const Json* Json::Find(std::string_view name) const {
  if (Kind() != JsonKind::Object) return nullptr;
  for (const Member& member : Members())
    if (member.Name == name) return &member.Value;
  return nullptr;
}

void Json::Set(std::string_view name, Json value) {
  // Find also gives null for what isn't an object. Members() then throws, so Set doesn't turn a
  // null into an object.
  if (const Json* found = Find(name)) {
    const_cast<Json&>(*found) = std::move(value);
  } else {
    Members().push_back({std::string(name), std::move(value)});
  }
}

// Unlike Find, this throws on anything but an object. The erase shifts the members behind it, so
// pointers that Find gave to this one or later ones no longer hold. A later member of the same
// name stays.
std::optional<Json> Json::Take(std::string_view name) {
  auto& members = Members();
  auto found = std::find_if(members.begin(), members.end(),
                            [&](auto& member) { return member.Name == name; });
  if (found == members.end()) return std::nullopt;
  Json value = std::move(found->Value);
  members.erase(found);
  return value;
}

// Digits are compared as text, so 1 and 1.0 are unequal.
bool Json::operator==(const Json& other) const { return content == other.content; }

}  // namespace base
