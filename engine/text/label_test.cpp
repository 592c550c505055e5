/*
 * Checks a label by what it reports after a change: its lines, measured sizes, placed characters,
 * shape, links and cursor gaps. The fixture holds one label of size 40 on a 400 by 200 rectangle;
 * its tests change the text, a setting or the object's size and then ask for the result, which has
 * to be up to date without a further call. The last test builds its own engine over a temporary
 * resource folder, because it needs a font that is missing at first.
 */
#include "engine/text/label.h"

#include <gtest/gtest.h>

#include <fstream>

#include "base/test_folder.h"
#include "engine/data/resources.h"
#include "engine/device/screen.h"
#include "engine/draw/camera.h"
#include "engine/text/font.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace engine {
namespace {

class LabelTest : public testing::Test {
 protected:
  // Members are built in this order and destroyed in reverse, so the engine is there before the
  // object and goes after the references to it.
  Engine engine;
  UiObject& object = UiObject::New("label");
  Label& label = object.Add<Label>();

  LabelTest() {
    object.SetSize({400, 200});  // around the origin
    label.SetSize(40);
  }

  // The text on each line, a letter for each character.
  std::string Lines(const std::string& text) {
    label.SetText(text);
    std::string lines;
    int line = 0;
    for (const PlacedCharacter& character : label.Layout().Characters) {
      for (; line < character.Line; ++line) lines += '|';
      lines += text[static_cast<size_t>(character.Index)];
    }
    return lines;
  }
};

TEST_F(LabelTest, BreaksLinesBetweenWords) {
  object.SetSize({label.PreferredSize("aaa bbb").X, 200});
  EXPECT_EQ(Lines("aaa bbb ccc"), "aaa bbb |ccc");
  EXPECT_EQ(Lines("aaa bbb    c"), "aaa bbb    |c");  // blanks hang over
  EXPECT_EQ(Lines("aaaaaaaaaaa"), "aaaaaa|aaaaa");    // nowhere else
  EXPECT_EQ(Lines("a\n\nb"), "a||b");
  EXPECT_EQ(Lines("aa a-b bb-cc"), "aa a-b |bb-cc");
  EXPECT_EQ(Lines("aaa bbb-9"), "aaa |bbb-9");
  label.SetWraps(false);
  EXPECT_EQ(Lines("aaa bbb ccc"), "aaa bbb ccc");
}

TEST_F(LabelTest, SizesFollowTheText) {
  const Vector2 one = label.PreferredSize("word");
  EXPECT_NEAR(one.Y, 50, 1);  // a line of this font is a quarter higher than its letters
  EXPECT_NEAR(label.PreferredSize("word\nword").Y, 2 * one.Y, 0.1f);
  // A width measured for a word has to be enough for that same word, so only the second one moves
  // down.
  EXPECT_NEAR(label.PreferredSize("word word", one.X).Y, 2 * one.Y, 0.1f);
  EXPECT_NEAR(label.PreferredSize("<size=80>word").X, 2 * one.X, 0.1f);
  EXPECT_EQ(label.PreferredSize("word ").X, one.X);
  label.SetText("word");
  EXPECT_EQ(label.SizesAlong(0).Preferred, one.X);
  EXPECT_EQ(label.SizesAlong(1).Preferred, one.Y);
}

TEST_F(LabelTest, StandsWhereItsAlignmentSays) {
  label.SetText("word\nlonger word");
  for (int i = 0; i < 9; ++i) {
    label.SetAlignment(static_cast<Alignment>(i));
    const Rect area = label.Layout().Area();
    // The alignments are counted row by row from the top left. For i = 5, x is 1 and y is 0.5: the
    // text ends at the right edge, 200, and its middle is at height 0.
    const float x = static_cast<float>(i % 3) / 2, y = 1 - static_cast<float>(i / 3) / 2;
    EXPECT_NEAR(area.Min.X, -200 + (400 - area.Size.X) * x, 0.01f);
    EXPECT_NEAR(area.Min.Y, -100 + (200 - area.Size.Y) * y, 0.01f);
    const TextLine& first = label.Layout().Lines[0];
    // The shorter line is aligned in the rectangle by itself, not just along with the block of
    // both lines.
    EXPECT_NEAR(first.Left, -200 + (400 - (first.Right - first.Left)) * x, 0.01f);
  }
}

TEST_F(LabelTest, ShrinksUntilItFits) {
  label.SetMinSize(20);
  label.SetText("word");
  EXPECT_EQ(label.Layout().Characters[0].Size, 40);
  label.SetText(
      "Many words that need more room than there is at this size, unless they shrink a little.");
  const float size = label.Layout().Characters[0].Size;
  EXPECT_LT(size, 40);
  EXPECT_GT(size, 20);
  EXPECT_LE(label.Layout().Area().Size.Y, 200.1f);
  // Shrinking must not go further than needed: the text still has to fill most of the height of
  // 200.
  EXPECT_GT(label.Layout().Area().Size.Y, 150);
  object.SetSize({100, 30});
  EXPECT_NEAR(label.Layout().Characters[0].Size, 20, 0.2f);
}

TEST_F(LabelTest, CutsWhatIsStillTooLong) {
  label.SetWraps(false);
  label.SetMinSize(20);
  label.SetCuts(true);
  // Measured at size 40, so half of it is the width at size 20; the extra unit leaves room for
  // rounding.
  object.SetSize({label.PreferredSize("Ana\u00efs \u2026").X / 2 + 1, 50});  // at the smallest size
  const auto countOf = [&](const char* text) {
    label.SetText(text);
    EXPECT_LE(label.Layout().Area().Size.X, object.Size().X + 0.01f) << text;
    return label.Layout().Characters.size();
  };
  EXPECT_EQ(countOf("Ana\u00efs"), 5u);
  EXPECT_EQ(countOf("Ana\u00efs Wilhelmina"), 7u);  // five letters, a blank and the ellipsis
  EXPECT_EQ(countOf(""), 0u);
}

TEST_F(LabelTest, EqualDigitsDontTremble) {
  // Shows that this font's digits differ in width; otherwise the comparisons below would hold even
  // without the setting.
  EXPECT_NE(label.PreferredSize("111").X, label.PreferredSize("444").X);
  label.SetEqualDigits(true);
  for (const char* number : {"000", "444", "789"})
    EXPECT_EQ(label.PreferredSize("111").X, label.PreferredSize(number).X);
}

TEST_F(LabelTest, HandlersMoveCharactersBeforeTheyAreDrawn) {
  label.SetText("a b");
  int calls = 0;
  label.Placed.Add([&](TextLayout& layout) {
    ++calls;
    // A blank has a place among the characters although nothing is drawn for it, so indices still
    // match the text.
    EXPECT_FALSE(layout.Characters[1].IsVisible);
    for (Vector2& corner : layout.Characters[0].Corners) corner.Y += 1000;
  });
  const auto highest = [&] { return BoundsOf(label.Shape()).Max.Y; };
  EXPECT_GT(highest(), 900);
  label.MarkChanged();
  // A handler that got the already moved corners again would lift them to about 2000. The layout
  // has to be made afresh before each call.
  EXPECT_LT(highest(), 1100);  // not moved twice
  EXPECT_EQ(calls, 2);

  const float width = BoundsOf(label.Shape()).Size().X;
  // The b grows about its middle, so it reaches further right. The a was only moved upwards, which
  // leaves the width comparable.
  label.SetCharacterScale(2, 3);
  EXPECT_EQ(label.CharacterScale(2), 3);
  EXPECT_GT(BoundsOf(label.Shape()).Size().X, width + 10);
}

TEST_F(LabelTest, FindsLinksUnderThePointer) {
  Camera& camera = SceneObject::New("camera").Add<Camera>();
  camera.Object().SetPosition({0, 0, -10});
  UiObject& canvas = UiObject::New("canvas");
  canvas.Add<Canvas>().SetCamera(&camera);
  object.SetParent(&canvas);
  // Only "read the" fits on a line, so the link breaks after its first word and gets an area on
  // each line.
  object.SetSize({label.PreferredSize("read the").X, 200});
  label.SetText("read <link=terms>the terms</link>");
  const auto& areas = label.Layout().Links[0].Areas;
  ASSERT_EQ(areas.size(), 2u);  // it goes over two lines
  for (const Rect& area : areas) {
    const auto onScreen = [&](Vector2 point) {
      return camera.WorldToScreen(object.ToWorld(point)).XY();
    };
    EXPECT_EQ(label.LinkAt(onScreen(area.Center())), 0);
    // Five units left of the area but still at the height of its line: for the first area this is
    // the blank after "read", which isn't part of the link.
    EXPECT_EQ(label.LinkAt(onScreen(area.Min - Vector2{5, -5})), -1);
  }
  EXPECT_EQ(label.Layout().Links[0].Id, "terms");
}

TEST_F(LabelTest, HasGapsForACursor) {
  label.SetHasTags(false);
  // Gaps are counted in bytes: a is at 0, the umlaut takes 1 and 2, the tag shown as text begins
  // at 3, the line break is 6, c is 7, and 8 is the end of the text.
  label.SetText("a\u00E4<b>\nc");
  const float a = label.GapAt(0).Min.X, umlaut = label.GapAt(1).Min.X, tag = label.GapAt(3).Min.X;
  EXPECT_LT(a, umlaut);
  EXPECT_LT(umlaut, tag);
  EXPECT_EQ(label.GapAt(2).Min.X, umlaut);  // within a character
  const Rect last = label.GapAt(8);
  EXPECT_LT(last.Min.Y, label.GapAt(0).Min.Y);
  EXPECT_EQ(last.Size.X, 0);
  EXPECT_NEAR(last.Size.Y, 50, 1);
  EXPECT_EQ(label.GapNear({tag + 1, 40}), 3u);
  EXPECT_EQ(label.GapNear({1000, -1000}), 8u);
  EXPECT_EQ(label.GapNear({-1000, 1000}), 0u);
  label.SetText("");
  // An empty text still has a gap as high as a line, so that a cursor can be shown in it.
  EXPECT_NEAR(label.GapAt(0).Size.Y, 50, 1);
  EXPECT_EQ(label.GapNear({}), 0u);
}

// Until it is there the text has a gap, no boxes.
TEST(DistantFonts, ComeWhenATextNeedsThemAndItIsLaidOutAgain) {
  const base::TestFolder folder;
  const std::string system = "/usr/share/fonts/", kana = "NotoSansCJK-Bold.ttc";
  std::filesystem::create_directories(folder / "settings");
  std::ofstream(folder / "settings/text.json")
      << R"({"Fonts": ["Quicksand-Bold.ttf"], "FontFolders": [")" << folder.Path() << R"("]})";
  // Each line names a font and the characters it has, in hexadecimal. Both kana used below lie in
  // 3041-3096, but the font itself isn't in the folder yet.
  std::ofstream(folder / "distant.txt") << "Other.ttf 590-5ff\n" << kana << " 3041-3096 30a1\n";
  std::filesystem::create_symlink(system + "truetype/quicksand/Quicksand-Bold.ttf",
                                  folder / "Quicksand-Bold.ttf");
  // The folder is shared by the whole process, so it is put back at the end, after the engine of
  // the inner block is gone.
  const std::string before = Resources::Folder();
  Resources::SetFolder(folder.Path());
  {
    const Engine engine;
    UiObject& canvas = UiObject::New("canvas");
    canvas.Add<Canvas>();
    Label& name = UiObject::New("name", &canvas).Add<Label>();
    const auto hasBoxes = [&] {
      // Glyph 0 is the one a font shows for characters it lacks.
      const ShapedText text = ShapeText(ReadMarkup(name.Text(), 40, false), false);
      return std::ranges::any_of(text.Glyphs, [](const auto& glyph) { return glyph.Index == 0; });
    };
    name.SetText("Mila \u3055\u304F");
    const float gap = name.PreferredSize().X;
    EXPECT_FALSE(hasBoxes());
    engine.Step(0.1f);  // it can't be had now
    std::filesystem::create_symlink(system + "opentype/noto/" + kana, folder / kana);
    name.SetText("\u3055\u304F Mila");
    // The result isn't used: measuring makes the label shape its new text, which needs the font
    // before the next step.
    name.PreferredSize();
    engine.Step(0.1f);
    // The same characters in another order, so the added width comes from the two kana, which are
    // about as wide as the text's size.
    EXPECT_GT(name.PreferredSize().X, gap + 1.5f * name.Size());
    EXPECT_FALSE(hasBoxes());
  }
  Resources::SetFolder(before);
}

}  // namespace
}  // namespace engine
