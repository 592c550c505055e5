// A text taken apart: its characters, and what its tags say of them. See label.h for the tags.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/sprite.h"

namespace engine {

struct TextStyle {
  engine::Color Color;
  bool HasColor = false;  // else that of the label
  float Size = 0;
  int Link = -1;  // in Links

  bool operator==(const TextStyle&) const = default;
};

struct MarkedCharacter {
  char32_t Code = 0;  // a sprite stands for U+FFFC
  uint32_t Byte = 0;  // where it begins in the text
  uint16_t Style = 0;
  uint16_t Sprite = 0;  // in Sprites
};

struct MarkedText {
  std::vector<MarkedCharacter> Characters;
  std::vector<TextStyle> Styles;
  std::vector<std::string> Links;
  std::vector<Asset<Sprite>> Sprites;
  uint32_t Bytes = 0;  // of the whole text
};

inline constexpr char32_t SpriteCode = 0xFFFC;

MarkedText ReadMarkup(std::string_view text, float size, bool hasTags);

// The text with all that could be a tag made harmless: for what players have written.
std::string WithoutTags(std::string_view text);

}  // namespace engine
