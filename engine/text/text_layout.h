// A text with its characters in their places. In the space of the label's rectangle.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/draw/sprite.h"
#include "engine/math/color.h"

namespace engine {

struct PlacedCharacter {
  int Index = 0;  // among the characters of the text without its tags; a sprite is one
  int Line = 0;
  bool IsVisible = false;  // blanks aren't
  // Bottom left, top left, top right, bottom right. Some room around the character belongs to it.
  std::array<Vector2, 4> Corners;
  float Baseline = 0;
  float Scale = 1;  // about its middle

  // What is drawn there
  engine::Color Color;
  Rect Uv;
  const engine::Texture* Texture = nullptr;
  float PixelsPerUnit = 0;  // of the texture
};

struct TextLine {
  float Baseline = 0;
  float Left = 0;
  float Width = 0;
  float Top = 0;
  float Bottom = 0;
};

struct TextLink {
  std::string Id;
  std::vector<Rect> Areas;  // one for each line that it touches
};

struct TextLayout {
  std::vector<PlacedCharacter> Characters;
  std::vector<TextLine> Lines;
  std::vector<TextLink> Links;
  float FontSize = 0;

  // From the first line's top to the last one's bottom, as wide as the widest.
  Rect Area() const;
};

}  // namespace engine
