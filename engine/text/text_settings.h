// What holds for all texts of the program. The file settings/text.json may say otherwise.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/fields.h"

namespace engine {

struct TextSettings {
  // Font files: the first one for all that it has, the others for what those before them lack. "*"
  // stands for any part of a name. Only what a text needs is opened.
  std::vector<std::string> Fonts = {"Quicksand-Bold.ttf",
                                    "NotoSans-Bold.ttf",
                                    "NotoColorEmoji.ttf",
                                    "NotoSansCJK-Bold.ttc",
                                    "NotoSans*-Bold.ttf",
                                    "Noto*-Bold.ttf",
                                    "*"};
  std::vector<std::string> FontFolders = {"assets/fonts", "/usr/share/fonts"};

  // <sprite name=coin> shows the sprite of this folder.
  std::string Sprites = "ui/icons";
  // What <style=strong> stands for: {"strong": "<color=#FFD800><size=+8>"}
  std::map<std::string, std::string> Styles;
  std::string ThousandsSeparator = ",";

  static const TextSettings& Get();
};
FIELDS(TextSettings, Fonts, FontFolders, Sprites, Styles, ThousandsSeparator)

}  // namespace engine
