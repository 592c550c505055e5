// Texts as data: what tags say, in which order characters stand, what belongs together.
#include <gtest/gtest.h>

#include <numeric>

#include "engine/text/distance_field.h"
#include "engine/text/font.h"
#include "engine/text/markup.h"
#include "engine/text/number.h"
#include "engine/text/reading_order.h"
#include "engine/text/shaped_text.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::string Plain(const MarkedText& text) {
  std::string plain;
  for (const MarkedCharacter& character : text.Characters) {
    // The cast below keeps only ASCII, so anything else has to fail here instead of turning into
    // another character.
    EXPECT_LT(character.Code, 128u);
    plain += static_cast<char>(character.Code);
  }
  return plain;
}

TEST(Markup, KnownTagsGoAndOthersStay) {
  const Engine engine;
  // A tag with an unknown name or a value that can't be read stays visible, while its end tag may
  // still go, as "<size=big>x</size>" shows. Return characters vanish and tabs become blanks.
  const struct {
    const char* Text;
    const char* Shown;
  } cases[] = {
      {"a<color=#FF0000>b</color>c", "abc"},
      {"<size=50><size=-60><size=+8>x</size>", "x"},
      {"<link=\"terms\">read</link> <b>this</b>", "read <b>this</b>"},
      {"3 < 4 and 5 > 4", "3 < 4 and 5 > 4"},
      {"<color=red>x", "<color=red>x"},
      {"<size=big>x</size>", "<size=big>x"},
      {"<sprite name=nowhere>", "<sprite name=nowhere>"},
      {"<style=unknown>x", "<style=unknown>x"},
      {"a\r\n\tb", "a\n b"},
      {"<", "<"},
      {"", ""},
  };
  for (const auto& [text, shown] : cases) EXPECT_EQ(Plain(ReadMarkup(text, 40, true)), shown);
  // With the last argument false, even good tags are plain text.
  EXPECT_EQ(Plain(ReadMarkup("<size=50>x", 40, false)), "<size=50>x");
}

TEST(Markup, StylesHoldUntilTheirEnd) {
  const Engine engine;
  const MarkedText text =
      ReadMarkup("a<color=#FF0000><size=-10>b<link=x>c</link></color>d</size>e", 40, true);
  // Looks up the style through the character, as several characters share one entry in Styles.
  const auto style = [&](size_t i) { return text.Styles[text.Characters[i].Style]; };
  EXPECT_EQ(style(0), (TextStyle{.Color = {}, .HasColor = false, .Size = 40, .Link = -1}));
  // The relative size counts from the 40 passed in: 40 - 10 = 30.
  EXPECT_EQ(style(1), (TextStyle{{1, 0, 0, 1}, true, 30, -1}));
  EXPECT_EQ(style(2).Link, 0);
  // Tags needn't be nested: the colour ends here though the size that began after it still holds.
  EXPECT_FALSE(style(3).HasColor);
  EXPECT_EQ(style(3).Size, 30);
  EXPECT_EQ(style(4).Size, 40);
  // Bytes count with the tags: 1 for the a, 15 for the colour tag and 10 for the size tag.
  EXPECT_EQ(text.Characters[1].Byte, 26u);
}

TEST(Markup, WhatPlayersWriteCantPassForTags) {
  const Engine engine;
  const MarkedText text = ReadMarkup(WithoutTags("<size=900>me"), 40, true);
  // If the tag had worked, the text would begin with m, and there would be a second style.
  EXPECT_EQ(text.Characters.front().Code, U'<');
  EXPECT_EQ(text.Characters.back().Code, U'e');
  EXPECT_EQ(text.Styles.size(), 1u);
}

TEST(Markup, BytesThatAreNoTextDoNoHarm) {
  const Engine engine;
  const MarkedText text =
      ReadMarkup("\xC3\xA4\xFF\xC0\x80\xE2\x82\xED\xA0\x80\xF0\x9F\x98\x80", 40, true);
  EXPECT_EQ(text.Characters.front().Code, 0xE4u);
  EXPECT_EQ(text.Characters.back().Code, 0x1F600u);
  // How many replacement characters there are is left open. Everything between the two good
  // characters must be one.
  for (size_t i = 1; i + 1 < text.Characters.size(); ++i)
    EXPECT_EQ(text.Characters[i].Code, 0xFFFDu);
}

TEST(Number, GroupsItsThousands) {
  const Engine engine;
  // The sign mustn't count as a digit, or -999 would get a comma. INT64_MIN has no positive
  // counterpart in its type, so simply negating it would overflow.
  const std::pair<int64_t, const char*> cases[] = {
      {0, "0"},
      {999, "999"},
      {1000, "1,000"},
      {-1000, "-1,000"},
      {-999, "-999"},
      {1234567, "1,234,567"},
      {INT64_MIN, "-9,223,372,036,854,775,808"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(FormatNumber(number), text);
}

// Capital letters stand for Hebrew ones.
std::string AsSeen(const std::string& text) {
  std::u32string codes;
  // Each letter becomes exactly one code, so the places found for the codes also fit the text,
  // from which the result is read.
  for (const char one : text)
    codes += one >= 'A' && one <= 'Z' ? U'\u05D0' + static_cast<char32_t>(one - 'A')
                                      : static_cast<char32_t>(one);
  std::string seen;
  for (const uint32_t place : PlacesOnLine(ReadingLevels(codes))) seen += text[place];
  return seen;
}

TEST(ReadingOrder, TurnsWhatIsReadFromTheRight) {
  // Numbers keep their order within text from the right. The first letter sets the direction of
  // the whole: in "ABC!" the sign goes to the left end, in "x: ABC!" it stays at the right.
  const std::pair<const char*, const char*> cases[] = {
      {"abc 123", "abc 123"},
      {"ABC", "CBA"},
      {"ABC DEF", "FED CBA"},
      {"win ABC now", "win CBA now"},
      {"ABC DEF beats x", "FED CBA beats x"},
      {"ABC 1,234", "1,234 CBA"},
      {"a ABC 12 D b", "a D 12 CBA b"},
      {"ABC!", "!CBA"},
      {"x: ABC!", "x: CBA!"},
  };
  for (const auto& [text, seen] : cases) EXPECT_EQ(AsSeen(text), seen);
}

TEST(Shaping, KeepsTogetherWhatBelongsTogether) {
  const Engine engine;
  const auto pieces = [](const char* text) {
    // The number of pieces tells how many parts a line break or a cursor could separate.
    return ShapeText(ReadMarkup(text, 40, true), false).Pieces.size();
  };
  EXPECT_EQ(pieces("ab"), 2u);
  EXPECT_EQ(pieces("a\u0308b"), 2u);      // a letter and its mark
  EXPECT_EQ(pieces("\u0939\u093F"), 1u);  // a syllable whose vowel stands before it
  EXPECT_EQ(pieces("\u0644\u0627"), 1u);  // two letters with one shape
}

// Names are full of them.
TEST(Shaping, FindsAFontForStackedAccents) {
  const Engine engine;
  const char* const names[] = {"Z\u0337\u0321a\u0338\u0317l\u0335g\u0301\u0302\u0323o",
                               "e\u0301 \u1EC7 x\u0323"};
  // Glyph 0 is what a font shows for a character that it lacks. One mark in a font without it
  // would be enough to fail here.
  for (const char* name : names)
    for (const ShapedGlyph& glyph : ShapeText(ReadMarkup(name, 40, true), false).Glyphs)
      EXPECT_NE(glyph.Index, 0u) << name << " shows a box";
}

TEST(Font, MissingCharactersComeFromOtherFonts) {
  const Engine engine;
  for (const char32_t code : U"a\u0416\u05D0\u0E01\u4E16\uC548\u0939") {
    // A loop over a string literal also visits the zero at its end.
    if (code == 0) continue;
    EXPECT_TRUE(Fonts::For(code).Has(code)) << std::hex << static_cast<uint32_t>(code);
  }
  EXPECT_EQ(&Fonts::For(U'a'), &Fonts::Main());
  // For always has an answer, so callers that need the character itself must ask Has.
  EXPECT_EQ(&Fonts::For(0x10FFFF), &Fonts::Main());  // nobody has it
}

TEST(DistanceField, TellsHowFarInsideEachPixelLies) {
  // Two squares that overlap, from 10 to 20 and from 15 to 30: what lies inside is no edge.
  std::vector<Line> outline;
  for (const auto& [left, right] : {std::pair(10.0f, 20.0f), std::pair(15.0f, 30.0f)}) {
    // The corners go round both shapes in the same direction, and the remainder closes each
    // outline from its last corner to its first.
    const Vector2 corners[] = {{left, 10}, {left, 30}, {right, 30}, {right, 10}};
    for (size_t i = 0; i < 4; ++i) outline.push_back({corners[i], corners[(i + 1) % 4]});
  }
  constexpr int size = 40;
  std::vector<uint8_t> pixels(size * size);
  DrawDistances(outline, size, size, pixels.data(), size);
  const auto expectAt = [&](size_t x, size_t y, float distance) {
    // The edge lies at 128, and the reach in either direction takes up 127 steps. What lies
    // farther away stays at 1 or 255.
    const float expected = 128 + std::clamp(distance / DistanceReach, -1.0f, 1.0f) * 127;
    EXPECT_NEAR(pixels[y * size + x], expected, 1) << x << ", " << y;
  };
  // Distances count from the middle of a pixel: that of pixel 9 is 9.5, half a pixel outside the
  // edge at 10.
  expectAt(9, 20, -0.5f);
  expectAt(10, 20, 0.5f);
  // The middle is 14.5. The second shape's edge at 15 would be only 0.5 away, but it lies inside
  // the first one, so the outer edge at 10 counts.
  expectAt(14, 20, 4.5f);
  expectAt(19, 20, 9.5f);
  expectAt(20, 20, 9.5f);
  expectAt(29, 29, 0.5f);
  // Beyond a corner the distance runs to the corner itself: from 32.5, 33.5 to 30, 30.
  expectAt(32, 33, -std::hypot(2.5f, 3.5f));
  expectAt(0, 0, -100);
}

}  // namespace
}  // namespace engine
