/*
 * Checks how the constructor writes out exponents and what it refuses.
 */
#include "base/decimal.h"

#include <gtest/gtest.h>

#include "base/error.h"

namespace base {
namespace {

TEST(Decimal, MovesThePointByTheExponent) {
  // Zeros at the end stay, as in 12.0 from 120e-1; needless ones at the front go.
  const std::pair<const char*, const char*> cases[] = {
      {"4.90", "4.90"},   {"1e-7", "0.0000001"}, {"1e22", "10000000000000000000000"},
      {"1.25E1", "12.5"}, {"-12.5e-1", "-1.25"}, {"0.05e+2", "5"},
      {"0e5", "0"},       {"120e-1", "12.0"}};
  for (const auto& [text, amount] : cases) EXPECT_EQ(Decimal(text).ToText(), amount) << text;
  // Covers missing digits, an exponent too big for an int, and leftovers behind the exponent.
  for (const char* text : {"", "1e", "e5", "1e99999999999", "1.e2.", "0x10", "1e5x"})
    EXPECT_THROW(Decimal{std::string(text)}, Error) << text;
}

}  // namespace
}  // namespace base
