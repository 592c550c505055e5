/*
 * Moves a face between its resting place and one that is Depth lower as the button's state
 * changes, and switches sprite, text colour and lip with it. OnStarted has to note the resting
 * looks before it first calls show, which overwrites them.
 */
#include "client/presentation/theme/button_face.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(ButtonFace)

void ButtonFace::OnStarted() {
  rest = Rect().AnchoredPosition();
  if (const auto* image = Object().Find<Image>()) sprite = image->Sprite();
  if (Text) textColor = Text->Color();
  show(Button->State(), true);
  Button->StateChanged.Add(this, [this](ControlState state) { show(state, false); });
}

void ButtonFace::show(ControlState state, bool instant) {
  const bool isOff = state == ControlState::Disabled;
  if (auto* image = Object().Find<Image>()) image->SetSprite(isOff ? OffSprite : sprite);
  if (Text) Text->SetColor(isOff ? OffTextColor : textColor);

  if (Lip) Lip->SetColor(isOff ? Clear : White);

  const Vector2 place = rest - Vector2{0, isOff || state == ControlState::Pressed ? Depth : 0};
  // A motion still under way would go on pulling towards the former place.
  sinking.Kill();
  if (instant)
    Rect().SetAnchoredPosition(place);
  else if (place != Rect().AnchoredPosition())
    sinking = MoveAnchoredTo(Rect(), place, Duration).SetEase(Ease::OutQuad);
}

}  // namespace client
