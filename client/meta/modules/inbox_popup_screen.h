// One message of the inbox, with what it grants.
#pragma once

#include <string>
#include <vector>

#include "client/meta/rewards/reward_list_view.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/display/styled_text_links_dispatcher.h"
#include "client/presentation/screens/managed_screen.h"
#include "protocol/module_data.h"

namespace client {

// Takes the whole list although it shows one message, because the length decides between Next and
// Close. Each opening serves a single tap.
class InboxPopupScreen : public ManagedScreen {
 public:
  enum class ButtonState { Next = 1, Close = 2, Claim = 3 };

  // A std::vector<InboxMessage>, of which the first one is shown.
  void SetUserObject(const std::any& userObject) override;

 private:
  void ShowNextMessage();
  // Despite its name it changes nothing: it works out the state for messages[0], and the caller
  // stores it. The list must not be empty.
  ButtonState SetButtonState() const;
  void SetButtonDisplay();
  void SetRewardsDisplay();
  void OnButtonClicked();

  Ref<RewardListView> rewardListView;
  Ref<SceneObject> rewardListContainer;
  Ref<DefaultButton> button;
  std::string nextButtonText = "Next";
  std::string closeButtonText = "Close";
  std::string claimButtonText = "Claim";
  Ref<StyledTextLinksDispatcher> text;
  // Index 0 is the message on display. SetUserObject fills this at run time, which is why it isn't
  // among the fields listed below.
  std::vector<InboxMessage> messages;
  // Set by ShowNextMessage before the button gets its label.
  ButtonState buttonState = ButtonState::Close;

  friend FIELDS_OF(InboxPopupScreen, ManagedScreen, rewardListView, rewardListContainer, button,
                   nextButtonText, closeButtonText, claimButtonText, text)
};

}  // namespace client
