#pragma once

#include <functional>
#include <string>

#include "client/presentation/popups/popup_container.h"
#include "client/presentation/screens/managed_screen.h"
#include "engine/scene/type.h"

namespace client {

// A question with two buttons, or a notice with one. It doesn't hide itself: the actions do.
class ConfirmationPopup : public ManagedScreen {
 public:
  struct DialogProperties {
    std::string Message;  // these two empty: as the template says
    std::string Title;
    std::function<void()> OnPositive;
    std::function<void()> OnNegative;  // none: no second button
  };

  // One that only tells something, and goes by its button.
  static void ShowNotice(const std::string& title, const std::string& message);

  void SetUserObject(const std::any& userObject) override;
  void HandlePositiveClick();
  void HandleNegativeClick();
  static void Describe(engine::Type<ConfirmationPopup>& type);

 private:
  Ref<engine::Label> Label;
  Ref<PopupContainer> popupContainer;
  Ref<SceneObject> negativeButton;
  Ref<engine::Label> positiveText;
  std::string noticeText = "OK";  // instead of the answer to a question
  DialogProperties properties;

  friend FIELDS_OF(ConfirmationPopup, ManagedScreen, Label, popupContainer, negativeButton,
                   positiveText, noticeText)
};

}  // namespace client
