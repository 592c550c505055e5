#include "base/decimal.h"

#include <algorithm>
#include <charconv>

#include "base/error.h"

namespace base {

Decimal::Decimal(const std::string& text) : digits(text) {
  const size_t start = text.starts_with('-') ? 1 : 0;
  const size_t point = std::min(text.find('.'), text.size());
  const auto isDigits = [&](size_t from, size_t to) {
    return from < to && std::all_of(text.begin() + static_cast<std::ptrdiff_t>(from),
                                    text.begin() + static_cast<std::ptrdiff_t>(to),
                                    [](char c) { return c >= '0' && c <= '9'; });
  };
  if (!isDigits(start, point) || (point < text.size() && !isDigits(point + 1, text.size())))
    throw Error(ErrorKind::Argument, "\"" + text + "\" is no amount");
}

double Decimal::ToDouble() const {
  double value = 0;
  std::from_chars(digits.data(), digits.data() + digits.size(), value);
  return value;
}

Decimal Decimal::Rounded(int places) const {
  const size_t point = digits.find('.');
  const size_t end = point == std::string::npos ? digits.size() : point + 1 + size_t(places);
  if (point == std::string::npos || end >= digits.size()) return *this;

  std::string kept = digits.substr(0, places > 0 ? end : point);
  const char next = digits[end];
  const bool isHalf = next == '5' && digits.find_first_not_of('0', end + 1) == std::string::npos;
  const bool isOdd = (kept.back() - '0') % 2 != 0;
  if (isHalf ? isOdd : next >= '5') {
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
    if (i == std::string::npos || kept[i] == '-') kept.insert(i + 1, 1, '1');
  }
  return Decimal(kept);
}

void ReadJson(JsonReader&, const Json& json, Decimal& value) {
  std::string text = json.NumberText();
  if (text.find_first_of("eE") != std::string::npos) text = Json(json.Double()).NumberText();
  value = Decimal(text);
}

Json WriteJson(JsonWriter&, const Decimal& value) {
  return Json::Number(value.ToText());
}

}  // namespace base
