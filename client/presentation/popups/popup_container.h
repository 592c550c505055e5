// The frame of a popup. A template says in one place what it shows:
//
//   "Frame": {"components": [{"class": "PopupContainer", "title": "Settings", "glow": true}]}
//
// What isn't said stays as the frame's template has it.
#pragma once

#include <string>
#include <vector>

#include "client/presentation/background/compound_background.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

// The settings and links below are private and come in through the FIELDS_OF list at the end, so a
// new one has to be added there as well before a template can name it. Content isn't in that list:
// code has to set it.
class PopupContainer : public Component {
 public:
  // These are the parts of the frame's own template. They have a FIELDS list of their own, so
  // PopupContainer lists them as the single entry refs.
  struct References {
    Ref<SceneObject> TitleBar;
    Ref<Label> TitleBarText;
    Ref<Image> CloseButton;
    Ref<SceneObject> MainButtonContainer;
    Ref<DefaultButton> MainButton;
    std::vector<Asset<Sprite>> BackgroundSprites;
    std::vector<Asset<Texture>> BackgroundPatterns;
    // The type needs its namespace here, because the member of the same name hides it within the
    // struct.
    Ref<client::CompoundBackground> CompoundBackground;
    Ref<SceneObject> ContentContainer;
    Ref<SceneObject> Glow;
    std::vector<Asset<Sprite>> ButtonSprites;

    friend FIELDS(References, TitleBar, TitleBarText, CloseButton, MainButtonContainer, MainButton,
                  BackgroundSprites, BackgroundPatterns, CompoundBackground, ContentContainer, Glow,
                  ButtonSprites)
  };

  Ref<SceneObject> Content;

  void SetTitle(std::string newTitle);
  // This getter and the next two return references into refs, so what they give is valid only as
  // long as the popup lives.
  const std::vector<Asset<Sprite>>& BackgroundSprites() const { return refs.BackgroundSprites; }
  const std::vector<Asset<Texture>>& BackgroundPatterns() const { return refs.BackgroundPatterns; }
  const std::vector<Asset<Sprite>>& ButtonSprites() const { return refs.ButtonSprites; }

  void OnCreated() override;

 private:
  void showBackground();

  // The values given here and below hold where no template says otherwise.
  bool showTitleBar = true;
  std::string title;
  Gradient titleGradient;
  Asset<Sprite> backgroundSprite;
  bool glow = false;
  bool backgroundPattern = false;
  Asset<Texture> backgroundPatternSprite;
  float backgroundPatternDensity = 1;
  Asset<Texture> BackgroundPatternTextureOverride;
  bool ScrollBackgroundPattern = false;
  Vector2 ScrollBackgroundPatternSpeed;
  bool showCloseButton = true;
  bool showDefaultButton = true;
  Asset<Sprite> buttonSprite;
  References refs;

  friend FIELDS_OF(PopupContainer, Component, showTitleBar, title, titleGradient, backgroundSprite,
                   glow, backgroundPattern, backgroundPatternSprite, backgroundPatternDensity,
                   BackgroundPatternTextureOverride, ScrollBackgroundPattern,
                   ScrollBackgroundPatternSpeed, showCloseButton, showDefaultButton, buttonSprite,
                   refs)
};

}  // namespace client
