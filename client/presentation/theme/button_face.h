// The face of a button, before its lip. While the button is pressed it sinks; while it can't be
// used it lies there, gray and without a light. The button itself stays: a finger doesn't lose it.
//
//   "children": [{"name": "Face", "components": [{"class": "Image", "sprite": "@buttonFace"},
//                                                {"class": "ButtonFace", "Button": ".."}]}]
#pragma once

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/tween/tween.h"
#include "engine/ui/selectable.h"

namespace client {

class ButtonFace : public Component {
 public:
  Ref<Selectable> Button;
  Ref<Graphic> Lip;
  Ref<Graphic> Text;        // may be none
  Asset<Sprite> OffSprite;  // while the button can't be used
  Color OffTextColor;       //
  float Depth = 0;          // how far it sinks
  float Duration = 0;

  void OnStarted() override;

 private:
  void show(ControlState state, bool instant);

  Vector2 rest;
  Asset<Sprite> sprite;
  Color textColor;
  Tween sinking;

  friend FIELDS_OF(ButtonFace, Component, Button, Lip, Text, OffSprite, OffTextColor, Depth,
                   Duration)
};

}  // namespace client
