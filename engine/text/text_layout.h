// A text with its characters in their places, in the space of the label's rectangle.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/math/color.h"
#include "engine/text/shaped_text.h"
#include "engine/ui/layout_group.h"

namespace engine {

struct PlacedCharacter {
  int Index = 0;  // among the characters of the text without its tags; a sprite is one
  int Line = 0;
  bool IsVisible = false;  // blanks aren't
  float Baseline = 0;
  // Bottom left, top left, top right, bottom right; with some room around the character.
  std::array<Vector2, 4> Corners;

  // What is drawn there.
  engine::Color Color;
  Asset<Texture> Picture;
  Rect Uv;
  float Size = 0;
};

struct TextLine {
  float Baseline = 0;
  float Top = 0;
  float Bottom = 0;
  float Left = 0;
  float Right = 0;
};

struct TextLink {
  std::string Id;
  std::vector<Rect> Areas;  // one for each line that it touches
};

// A gap between characters, where a cursor may stand.
struct TextGap {
  uint32_t Byte = 0;  // of the text with its tags
  int Line = 0;
  float X = 0;
};

struct TextLayout {
  std::vector<PlacedCharacter> Characters;
  std::vector<TextLine> Lines;
  std::vector<TextLink> Links;
  std::vector<TextGap> Gaps;

  // From the first line's top to the last one's bottom, as wide as the widest.
  Rect Area() const;
};

struct LayoutOptions {
  Rect Room;
  Alignment Align = Alignment::MiddleCenter;
  bool Wraps = true;
  float LineSpacing = 1;
  float Scale = 1;  // of the whole text
  engine::Color Color;
};

// What the text takes up, without placing it.
Vector2 Measure(const ShapedText& text, const LayoutOptions& options);
void Place(const ShapedText& text, const LayoutOptions& options, TextLayout& layout);

}  // namespace engine
