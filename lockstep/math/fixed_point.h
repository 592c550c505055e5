// The number of the simulation: signed, with 16 bits behind the point, the same on every device.
//
//   FixedPoint speed = 3;                          // whole constants convert by themselves,
//   FixedPoint share = FixedPoint(index) / count;  // other whole numbers only when asked:
//   FixedPoint wrong = index / count;              // doesn't compile; it would be 0 or 1
//   FixedPoint half = speed / 2;                   // any whole number multiplies and divides
//   FixedPoint growth = 0.01_fp;                   // raw 655, as from a data file
//
// What leaves 64 bits wraps. Dividing by zero answers 0 and writes one log line for each place.
#pragma once

#include <compare>
#include <concepts>
#include <cstdint>
#include <iosfwd>
#include <string>

#include "base/fields.h"
#include "lockstep/math/decimal.h"

namespace base {
class Json;
class JsonReader;
class JsonWriter;
}  // namespace base

namespace lockstep {

template <class T>
concept WholeNumber = std::integral<T> && !std::same_as<T, bool>;

struct FixedPoint {
  int64_t Raw = 0;

  constexpr FixedPoint() = default;

  // Two constructors for one conversion: unasked, it takes constants only.
  template <std::integral T>
  consteval FixedPoint(T whole) : Raw(static_cast<int64_t>(whole) * 65536) {}
  template <WholeNumber T>
  explicit constexpr FixedPoint(T whole) : Raw(FromRaw(Bits(whole) << 16).Raw) {}

  // 65536 for each 1.
  static constexpr FixedPoint FromRaw(WholeNumber auto raw) {
    FixedPoint value;
    value.Raw = static_cast<int64_t>(raw);
    return value;
  }

  // Rounded down: -0.5 is -1.
  constexpr int32_t ToInt() const { return static_cast<int32_t>(Raw >> 16); }
  // Halves upward: -0.5 is 0.
  constexpr int32_t ToNearestInt() const { return (*this + FromRaw(32768)).ToInt(); }

  friend constexpr bool operator==(FixedPoint, FixedPoint) = default;
  friend constexpr auto operator<=>(FixedPoint, FixedPoint) = default;
  friend constexpr bool operator==(FixedPoint a, WholeNumber auto b) { return a == FixedPoint(b); }
  friend constexpr auto operator<=>(FixedPoint a, WholeNumber auto b) {
    return a <=> FixedPoint(b);
  }

  friend constexpr FixedPoint operator+(FixedPoint a, FixedPoint b) {
    return FromRaw(Bits(a.Raw) + Bits(b.Raw));
  }
  friend constexpr FixedPoint operator-(FixedPoint a, FixedPoint b) {
    return FromRaw(Bits(a.Raw) - Bits(b.Raw));
  }
  friend constexpr FixedPoint operator-(FixedPoint a) { return FromRaw(-Bits(a.Raw)); }

  // Rounded down: -0.5 times raw 1 is raw -1.
  friend constexpr FixedPoint operator*(FixedPoint a, FixedPoint b) {
    return FromRaw(static_cast<int64_t>(Bits(a.Raw) * Bits(b.Raw)) >> 16);
  }
  template <WholeNumber T>
  friend constexpr FixedPoint operator*(FixedPoint a, T b) {
    return FromRaw(Bits(a.Raw) * Bits(b));
  }
  template <WholeNumber T>
  friend constexpr FixedPoint operator*(T a, FixedPoint b) {
    return b * a;
  }

  constexpr FixedPoint& operator+=(FixedPoint b) { return *this = *this + b; }
  constexpr FixedPoint& operator-=(FixedPoint b) { return *this = *this - b; }
  constexpr FixedPoint& operator*=(auto b) { return *this = *this * b; }

 private:
  // Unsigned numbers wrap where signed ones are undefined.
  static constexpr uint64_t Bits(std::integral auto value) { return static_cast<uint64_t>(value); }
};
FIELDS(FixedPoint, Raw)

// What stands behind a division sign, with the place in the code.
struct FixedDivisor {
  int64_t Value;
  int Shift;  // how far the dividend moves up before the division
  const char* File;
  int Line;

  constexpr FixedDivisor(FixedPoint value, const char* file = __builtin_FILE(),
                         int line = __builtin_LINE())
      : Value(value.Raw), Shift(16), File(file), Line(line) {}
  template <WholeNumber T>
  constexpr FixedDivisor(T value, const char* file = __builtin_FILE(), int line = __builtin_LINE())
      : Value(static_cast<int64_t>(value)), Shift(0), File(file), Line(line) {}
};

void LogDivisionByZero(const char* file, int line);

// Rounded toward zero.
constexpr FixedPoint operator/(FixedPoint a, FixedDivisor b) {
  const uint64_t dividend = static_cast<uint64_t>(a.Raw) << b.Shift;
  if (b.Value == 0) [[unlikely]] {
    LogDivisionByZero(b.File, b.Line);
    return {};
  }
  // The processor traps where the quotient doesn't fit, which it can only do here.
  if (b.Value == -1) [[unlikely]]
    return FixedPoint::FromRaw(-dividend);
  return FixedPoint::FromRaw(static_cast<int64_t>(dividend) / b.Value);
}
constexpr FixedPoint& operator/=(FixedPoint& a, FixedDivisor b) { return a = a / b; }

// 0.01_fp is what 0.01 in a data file is.
consteval FixedPoint operator""_fp(const char* digits) {
  return FixedPoint::FromRaw(ParseDecimal(digits).value());
}

// The shortest text that reads back as the same number: raw 655 is "0.01".
std::string ToString(FixedPoint value);
std::ostream& operator<<(std::ostream& out, FixedPoint value);

// In data files: a plain number.
void ReadJson(base::JsonReader& reader, const base::Json& json, FixedPoint& value);
base::Json WriteJson(base::JsonWriter& writer, const FixedPoint& value);

}  // namespace lockstep
