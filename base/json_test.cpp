/*
 * Pins down the Json value on its own: what it keeps of a text, what it writes, which conversions
 * to C++ numbers it allows and what it refuses to parse. Most checks compare whole texts, so
 * order, digits and spacing count. Refusals are expected as Error, except that unfit numbers
 * become null when written.
 */
#include "base/json.h"

#include <gtest/gtest.h>

#include <cmath>
#include <limits>

#include "base/error.h"

namespace base {
namespace {

TEST(Json, KeepsOrderAndDigits) {
  // Each text already has the form that ToText writes, so even 1E300 turning into 1e+300 would
  // fail.
  for (const char* text :
       {R"({"b":1.10,"a":[-0.5,1E300,123456789012345678901234567890,9223372036854775807]})",
        R"({"a":{},"b":[],"c":[{}],"d":null,"e":"\u0000\"\\ü","f":false})"})
    EXPECT_EQ(Json::Parse(text).ToText(), text);
  EXPECT_EQ(
      Json::Object({{"a", 1}, {"b", Json::List({"x", 0.1f, 1e300, true})}, {"c", Json::List()}})
          .ToText(true),
      "{\n  \"a\": 1,\n  \"b\": [\n    \"x\",\n    0.1,\n    1e+300,\n    true\n  ],\n  \"c\": "
      "[]\n}");
}

TEST(Json, WhatIsWrittenIsAlwaysValid) {
  for (double value : {std::numeric_limits<double>::infinity(), std::nan("")})
    EXPECT_EQ(Json(value).ToText(), "null");
  for (const char* digits :
       {"", "-", "+1", "01", "1.", ".5", "1e", "1e+", "0x1", "nan", "1 ", "1,5"})
    EXPECT_EQ(Json::Number(digits).ToText(), "null") << digits;
  for (const char* digits : {"0", "-0.50", "10", "1E+07", "2.5e-3"})
    EXPECT_EQ(Json::Number(digits).ToText(), digits);
  // A lone first byte of a two-byte character is written as U+FFFD, which keeps the output valid
  // UTF-8.
  EXPECT_EQ(Json("cut \xc3").ToText(), "\"cut \xef\xbf\xbd\"");
}

TEST(Json, ReadsNumbersOnlyIntoWhatHoldsThem) {
  EXPECT_EQ(Json::Parse("-9223372036854775808").Int(), std::numeric_limits<int64_t>::min());
  EXPECT_EQ(Json::Parse("18446744073709551615").Int<uint64_t>(),
            std::numeric_limits<uint64_t>::max());
  EXPECT_EQ(Json::Parse("3.0").Int(), 3);
  EXPECT_EQ(Json::Parse("-2e2").Int<int16_t>(), -200);
  EXPECT_EQ(Json::Parse("1e-400").Double(), 0);
  // 128 and -129 lie just outside int8_t; the last three are no numbers at all, and "1" in quotes
  // is not converted.
  for (const char* text :
       {"128", "-129", "1.5", "1e30", "18446744073709551616", "true", "null", "\"1\""})
    EXPECT_THROW(Json::Parse(text).Int<int8_t>(), Error) << text;
  EXPECT_THROW(Json::Parse("-1").Int<uint64_t>(), Error);
  EXPECT_THROW(Json::Number("1e400").Double(), Error);
  EXPECT_THROW(Json::Parse("-1e39").Float(), Error);
}

TEST(Json, RefusesWhatIsNoDocument) {
  for (const char* text :
       {"", "{", "[1,]", "{\"a\":1,}", "{a:1}", "01", "'x'", "[1] 2", "\"\xff\"", "NaN"})
    EXPECT_THROW(Json::Parse(text), Error) << text;
  // Nesting of exactly MaxDepth passes, one level more does not.
  std::string deep(Json::MaxDepth, '[');
  std::string closed(Json::MaxDepth, ']');
  EXPECT_NO_THROW(Json::Parse(deep + closed));
  EXPECT_THROW(Json::Parse("[" + deep + closed + "]"), Error);
  EXPECT_THROW(Json::Parse(std::string(1 << 20, '[')), Error);
  EXPECT_NO_THROW(Json::Parse("[1,2]", 5));
  // Only five bytes are read, which cuts off the closing bracket.
  EXPECT_THROW(Json::Parse("[1,23]", 5), Error);
}

TEST(Json, MembersAreSetInPlaceAndTakenOut) {
  Json json = Json::Parse(R"({"a":1,"b":2,"c":3})");
  json.Set("b", "two");
  json.Set("d", nullptr);
  EXPECT_EQ(json.Take("a"), Json(1));
  EXPECT_EQ(json.Take("a"), std::nullopt);
  EXPECT_EQ(json.ToText(), R"({"b":"two","c":3,"d":null})");
  EXPECT_EQ(json.Find("a"), nullptr);
  EXPECT_EQ(Json(5).Find("a"), nullptr);
}

}  // namespace
}  // namespace base
