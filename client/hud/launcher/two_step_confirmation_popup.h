// OK and Cancel beside a special shot's target. It grows in, shrinks out, and is gone then.
#pragma once

#include <functional>
#include <string>

#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "engine/text/label.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

class TwoStepConfirmationPopup : public Component {
 public:
  using Callback = ITwoStepConfirmationService::Callback;

  void Init();
  // `onClicked` runs when the callback has accepted the answer.
  void Set(Callback newCallback, std::string tipText, TwoStepEnabledButtons buttons,
           Vector3 position, std::function<void()> newOnClicked);
  void UpdateButtons(TwoStepEnabledButtons buttons);
  // Hides it without asking anybody.
  void Dismiss();

  virtual void Show(std::string tipText, TwoStepEnabledButtons buttons);
  virtual void Hide();
  virtual void ConfirmClicked() { Answer(true); }
  virtual void RejectClicked() { Answer(false); }

  void OnDestroyed() override;

 private:
  void Answer(bool isConfirmed);

  Ref<DefaultButton> ok, cancel;
  Ref<SceneObject> view;        // is placed and scaled
  Ref<SceneObject> viewObject;  // in it: what is seen
  float visibilityAnimationDuration = 0.3f;
  Ref<Label> tipLabel;

  Callback callback;
  std::function<void()> onClicked;
  bool isShown = false;

  friend FIELDS_OF(TwoStepConfirmationPopup, Component, ok, cancel, view, viewObject,
                   visibilityAnimationDuration, tipLabel)
};

}  // namespace client
