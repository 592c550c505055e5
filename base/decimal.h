// An amount of money. It keeps the digits that it was read with: 4.90 stays 4.90.
#pragma once

#include <string>

#include "base/json_fields.h"

namespace base {

class Decimal {
 public:
  Decimal() = default;
  Decimal(int64_t whole) : digits(std::to_string(whole)) {}
  // An Error for anything but digits, with a sign and a point at most.
  explicit Decimal(const std::string& text);

  const std::string& ToText() const { return digits; }
  // To so many places behind the point; a half goes to the even digit.
  Decimal Rounded(int places) const;

  bool operator==(const Decimal&) const = default;  // of the same digits

  // Declared here alone: else every whole number would be written by the second one.
  friend void ReadJson(JsonReader& reader, const Json& json, Decimal& value);
  friend Json WriteJson(JsonWriter& writer, const Decimal& value);

 private:
  std::string digits = "0";
};

}  // namespace base
