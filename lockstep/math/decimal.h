// Decimal numbers as people write them, to counts of 1/65536 and back. Whole-number arithmetic
// throughout: a figure in a data file is the same on every device.
#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

namespace lockstep {

// "0.01" is 655: cut toward zero. None for what isn't a number (an exponent is allowed) or doesn't
// fit.
constexpr std::optional<int64_t> ParseDecimal(std::string_view text) {
  const bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);

  int exponent = 0;
  if (const size_t e = text.find_first_of("eE"); e != text.npos) {
    std::string_view digits = text.substr(e + 1);
    const bool below = digits.starts_with('-');
    if (below || digits.starts_with('+')) digits.remove_prefix(1);
    if (digits.empty()) return std::nullopt;
    for (const char c : digits) {
      if (c < '0' || c > '9') return std::nullopt;
      if (exponent < 10'000) exponent = exponent * 10 + (c - '0');
    }
    if (below) exponent = -exponent;
    text = text.substr(0, e);
  }

  const size_t dot = text.find('.');
  const int count = static_cast<int>(text.size()) - (dot != text.npos);
  if (count <= 0) return std::nullopt;
  for (size_t i = 0; i < text.size(); ++i)
    if (i != dot && (text[i] < '0' || text[i] > '9')) return std::nullopt;

  // Digits count from the first one on; there are zeros before and behind them.
  const auto digit = [&](int i) -> uint64_t {
    if (i < 0 || i >= count) return 0;
    const auto place = static_cast<size_t>(i);
    return static_cast<uint64_t>(text[place + (place >= dot)] - '0');
  };
  const int point = (dot == text.npos ? count : static_cast<int>(dot)) + exponent;

  uint64_t whole = 0;
  for (int i = 0; i < point; ++i) {
    whole = whole * 10 + digit(i);
    if (whole > uint64_t{1} << 47) return std::nullopt;
  }
  // A multiple of 1/65536 has 16 digits at most, so what follows them can't change the result.
  uint64_t fraction = 0;
  for (int i = point; i < point + 16; ++i) fraction = fraction * 10 + digit(i);
  constexpr uint64_t unit = 152'587'890'625;  // 10^16 / 65536

  const uint64_t raw = (whole << 16) + fraction / unit;
  constexpr auto most = static_cast<uint64_t>(std::numeric_limits<int64_t>::max());
  if (raw > most + negative) return std::nullopt;
  return static_cast<int64_t>(negative ? 0 - raw : raw);
}

// The shortest text that ParseDecimal turns into the same number: 655 is "0.01".
std::string DecimalText(int64_t raw);

}  // namespace lockstep
