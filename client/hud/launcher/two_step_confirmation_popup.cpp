#include "client/hud/launcher/two_step_confirmation_popup.h"

#include "client/hud/player_ui.h"
#include "client/presentation/camera/camera_utils.h"
#include "client/presentation/camera/canvas_camera_settings.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(TwoStepConfirmationPopup)

void TwoStepConfirmationPopup::Init() {
  // It is placed on its canvas before that has started by itself.
  if (auto* canvas = Object().FindInChildren<CanvasCameraSettings>()) {
    canvas->Setup();
    UpdateCanvases();
  }
  viewObject->SetActive(false);
  ok->ClickAction.Add(this, [this] { ConfirmClicked(); });
  cancel->ClickAction.Add(this, [this] { RejectClicked(); });
}

void TwoStepConfirmationPopup::Set(Callback newCallback, std::string tipText,
                                   TwoStepEnabledButtons buttons, Vector3 position,
                                   std::function<void()> newOnClicked) {
  callback = std::move(newCallback);
  onClicked = std::move(newOnClicked);
  view->SetWorldPosition({position.XY(), 0});
  if (PlayerUI::Instance) awayFromDefault = position - PlayerUI::Instance->DefaultTwoStepPosition();
  Arrange();
  Show(std::move(tipText), buttons);
}

// The window may change while it asks, and the match is seen elsewhere then.
void TwoStepConfirmationPopup::Arrange() {
  const SceneObject& canvas = *view->Parent();
  const float size = CameraUtils::SizeOfMatch(canvas);
  viewObject->SetScale(One * size);
  const PlayerUI* hud = PlayerUI::Instance;
  if (!hud) return;
  const Vector3 place{(hud->DefaultTwoStepPosition() + awayFromDefault).XY(), 0};
  const Vector3 tipPlace{hud->TipPosition().XY(), 0};
  view->SetWorldPosition(place);
  // Not by its place in the world: it has none while the view grows from nothing.
  tip->SetPosition((canvas.FromWorld(tipPlace) - canvas.FromWorld(place)) / size);
}

void TwoStepConfirmationPopup::UpdateButtons(TwoStepEnabledButtons buttons) {
  ok->SetInteractable(Has(buttons, TwoStepEnabledButtons::Ok));
  cancel->SetInteractable(Has(buttons, TwoStepEnabledButtons::Cancel));
}

void TwoStepConfirmationPopup::Show(std::string tipText, TwoStepEnabledButtons buttons) {
  if (isShown) return;
  isShown = true;
  Object().SetActive(true);
  KillTweens(view);
  view->SetScale({});
  viewObject->SetActive(true);
  ScaleTo(*view, One, visibilityAnimationDuration).SetEase(Ease::OutBack);
  tip->SetActive(!tipText.empty());
  tipLabel->SetText(std::move(tipText));
  UpdateButtons(buttons);
}

void TwoStepConfirmationPopup::Hide() {
  if (!isShown) return;
  isShown = false;
  KillTweens(view);
  view->SetScale(One);
  ScaleTo(*view, {}, visibilityAnimationDuration).SetEase(Ease::InBack).OnComplete([this] {
    callback = nullptr;
    Object().Destroy();
  });
}

void TwoStepConfirmationPopup::Dismiss() {
  callback = nullptr;
  Hide();
}

void TwoStepConfirmationPopup::OnDestroyed() { KillTweens(view); }

// The callback may dismiss this popup, and with it itself: a copy is called.
void TwoStepConfirmationPopup::Answer(bool isConfirmed) {
  const Callback ask = callback;
  if (!ask || !ask(isConfirmed)) return;
  if (const std::function<void()> accepted = onClicked) accepted();
}

}  // namespace client
