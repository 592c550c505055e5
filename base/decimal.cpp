/*
 * Handles amounts as decimal text, so no digit is lost to binary fractions. The constructor first
 * writes out an exponent, then checks that what is left is a plain number. Rounded works on the
 * characters and passes its result through the same check.
 */
#include "base/decimal.h"

#include <algorithm>
#include <charconv>

#include "base/error.h"

namespace base {

namespace {

// 1.25e1 is 12.5: the point moves by the exponent.
std::string WithoutExponent(const std::string& text) {
  const size_t e = text.find_first_of("eE");
  if (e == std::string::npos) return text;
  int shift = 0;
  const char* from = text.data() + e + 1;
  const char* end = text.data() + text.size();
  // from_chars takes a minus but no plus.
  if (from < end && *from == '+') ++from;
  const auto [stop, fault] = std::from_chars(from, end, shift);
  constexpr int Most = 400;  // more than any number of a computer has
  if (fault != std::errc() || stop != end || shift > Most || shift < -Most)
    throw Error(ErrorKind::Argument, "\"" + text + "\" is no amount");

  const bool isNegative = text.starts_with('-');
  std::string digits = text.substr(isNegative, e - isNegative);
  const size_t behind = digits.find('.');
  if (digits.empty()) return text;  // which is none either
  // Where the point belongs once the old one is gone. For 0.05e+2 it is 1 + 2 = 3 in "005", which
  // leaves "5". For 1e-7 it is 1 - 7 = -6, so 7 zeros go in front and the point is set to 1:
  // "0.0000001".
  int point = static_cast<int>(std::min(behind, digits.size())) + shift;
  if (behind != std::string::npos) digits.erase(behind, 1);
  if (point < 1) digits.insert(0, static_cast<size_t>(1 - point), '0');
  point = std::max(point, 1);
  if (static_cast<size_t>(point) > digits.size()) digits.resize(static_cast<size_t>(point), '0');
  if (static_cast<size_t>(point) < digits.size()) digits.insert(static_cast<size_t>(point), 1, '.');
  const size_t zeros =
      digits.find_first_not_of('0');  // at the front, one before the point may stay
  // Nothing but zeros, as from 0e5; a minus is dropped as well.
  if (zeros == std::string::npos) return "0";
  if (zeros > 0) digits.erase(0, digits[zeros] == '.' ? zeros - 1 : zeros);
  return (isNegative ? "-" : "") + digits;
}

}  // namespace

// Needs a digit before the point and, if there is a point, one behind it: "5." and ".5" are
// refused. The message quotes the text as it was given.
Decimal::Decimal(const std::string& text) : digits(WithoutExponent(text)) {
  const size_t start = digits.starts_with('-') ? 1 : 0;
  const size_t point = std::min(digits.find('.'), digits.size());
  const auto isDigits = [&](size_t from, size_t to) {
    return from < to && std::all_of(digits.begin() + static_cast<std::ptrdiff_t>(from),
                                    digits.begin() + static_cast<std::ptrdiff_t>(to),
                                    [](char c) { return c >= '0' && c <= '9'; });
  };
  if (!isDigits(start, point) || (point < digits.size() && !isDigits(point + 1, digits.size())))
    throw Error(ErrorKind::Argument, "\"" + text + "\" is no amount");
}

// An amount with no more places than asked is returned as it is, without added zeros. To two
// places, 2.345 becomes 2.34 and 2.355 becomes 2.36, as a half goes to the even digit; 2.3451 is
// more than a half and becomes 2.35.
Decimal Decimal::Rounded(int places) const {
  const size_t point = digits.find('.');
  const size_t end = point == std::string::npos ? digits.size() : point + 1 + size_t(places);
  if (point == std::string::npos || end >= digits.size()) return *this;

  std::string kept = digits.substr(0, places > 0 ? end : point);
  const char next = digits[end];
  const bool isHalf = next == '5' && digits.find_first_not_of('0', end + 1) == std::string::npos;
  const bool isOdd = (kept.back() - '0') % 2 != 0;
  if (isHalf ? isOdd : next >= '5') {
    // Carries from the back: each 9 becomes 0 until another digit takes the one.
    size_t i = kept.size();
    while (i-- > 0) {
      if (kept[i] == '.') continue;
      if (kept[i] == '-') break;
      if (kept[i] != '9') {
        ++kept[i];
        break;
      }
      kept[i] = '0';
    }
    // Every digit was a 9, so a 1 goes in front but behind a minus: 9.99 to one place becomes
    // 10.0. Without a sign `i` has wrapped round, and `i + 1` is 0.
    if (i == std::string::npos || kept[i] == '-') kept.insert(i + 1, 1, '1');
  }
  return Decimal(kept);
}

// Reads the number's text, not a double, so that 4.90 keeps its zero.
void ReadJson(JsonReader&, const Json& json, Decimal& value) { value = Decimal(json.NumberText()); }

Json WriteJson(JsonWriter&, const Decimal& value) { return Json::Number(value.ToText()); }

}  // namespace base
