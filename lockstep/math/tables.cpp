#include "lockstep/math/tables.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cstddef>

namespace lockstep::internal {
namespace {

constexpr uint64_t one = 1 << 30;

// The compiler fills the tables by series in whole numbers, so they are the same everywhere. A
// straight line between two entries is off by less than a tenth of a raw unit.
template <class Number, size_t Size, class Function>
consteval std::array<Number, Size> Table(Function function) {
  std::array<Number, Size> table{};
  for (size_t i = 0; i < Size; ++i) table[i] = static_cast<Number>(function(i));
  return table;
}

// 512 entries a radian: x - x³/3! + x⁵/5! - ...
constexpr auto sines = Table<uint32_t, 806>([](uint64_t i) {
  const uint64_t x = i << 21, square = x * x / one;
  uint64_t sum = one;
  for (uint64_t n = 16; n > 0; n -= 2) sum = one - square * sum / one / (n * (n + 1));
  return x * sum / one;
});

// 1024 entries from 0 to 1: with y = x²/(1+x²), x/(1+x²) (1 + 2/3 y (1 + 4/5 y (1 + ...
constexpr auto arcTangents = Table<uint32_t, 1026>([](uint64_t i) {
  const uint64_t x = i << 20, square = x * x / one, y = square * one / (one + square);
  uint64_t sum = one;
  for (uint64_t n = 32; n > 0; --n) sum = one + y * sum / one * (2 * n) / (2 * n + 1);
  return x * one / (one + square) * sum / one;
});

// The root's first 8 bits, by the first 8 of a number between 2^62 and 2^64.
constexpr auto roots = Table<uint8_t, 256>([](uint64_t i) {
  uint64_t root = 0;
  while ((root + 1) * (root + 1) <= i * 256 + 255) ++root;
  return root;
});

template <size_t Size>
uint64_t Between(const std::array<uint32_t, Size>& table, uint64_t x, int stepBits) {
  const size_t i = x >> stepBits;
  const int64_t from = table[i], to = table[i + 1];
  const auto part = static_cast<int64_t>(x & ((uint64_t{1} << stepBits) - 1));
  return static_cast<uint64_t>(from + ((to - from) * part >> stepBits));
}

}  // namespace

uint64_t Sine(uint64_t angle) { return Between(sines, angle, 21); }

uint64_t ArcTangent(uint64_t small, uint64_t large) {
  const int tooWide = std::max(0, 30 - std::countl_zero(large));
  return Between(arcTangents, ((small >> tooWide) << 30) / (large >> tooWide), 20);
}

uint64_t Root(uint64_t value) {
  if (value == 0) return 0;
  const int pairs = std::countl_zero(value) / 2;
  const uint64_t n = value << 2 * pairs;
  // Each step of Newton's doubles the bits that are right; the last one may end up one too high.
  uint64_t root = roots[n >> 56];
  root = (root << 7) + (n >> 41) / root;
  root = (root << 15) + (n >> 17) / root;
  if (root * root - 1 >= n) --root;
  return root >> pairs;
}

}  // namespace lockstep::internal
