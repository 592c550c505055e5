// OK and Cancel for a special shot or a knick-knack. It grows in, shrinks out, and is gone then.
#pragma once

#include <functional>
#include <string>

#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/presentation/buttons/default_button.h"
#include "engine/text/label.h"

namespace client {

class TwoStepConfirmationPopup : public Component {
 public:
  using Callback = ITwoStepConfirmationService::Callback;

  void Init();
  // `onClicked` runs when the callback has accepted the answer.
  void Set(Callback newCallback, std::string tipText, TwoStepEnabledButtons buttons,
           Vector3 position, std::function<void()> newOnClicked);
  void UpdateButtons(TwoStepEnabledButtons buttons);
  void UpdateButtonState(TwoStepEnabledButtons buttons) { UpdateButtons(buttons); }
  // Hides it without asking anybody.
  void Dismiss();

  // For who points at it.
  Vector3 OkPosition() const { return ok->Object().WorldPosition(); }

  virtual void Show(std::string tipText, TwoStepEnabledButtons buttons);
  virtual void Hide();
  virtual void ConfirmClicked() { Answer(true); }
  virtual void RejectClicked() { Answer(false); }

  void AfterUpdate() override { Arrange(); }
  void OnDestroyed() override;

 private:
  void Answer(bool isConfirmed);
  void Arrange();

  Ref<DefaultButton> ok, cancel;
  Ref<SceneObject> view;        // is placed and scaled
  Ref<SceneObject> viewObject;  // in it: what is seen
  float visibilityAnimationDuration = 0.3f;
  Ref<SceneObject> tip;  // stands where the display has room for it
  Ref<Label> tipLabel;   // in it

  Callback callback;
  std::function<void()> onClicked;
  Vector3 awayFromDefault;  // of its place, from that which the display has for it
  bool isShown = false;

  friend FIELDS_OF(TwoStepConfirmationPopup, Component, ok, cancel, view, viewObject,
                   visibilityAnimationDuration, tip, tipLabel)
};

}  // namespace client
