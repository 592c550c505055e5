/*
 * Fills the popup with the first message of the list it is given: text, rewards and a button that
 * fits. SetUserObject connects the button and the links, then ShowNextMessage fills in the rest. A
 * tap closes the popup and passes the message to InboxReading, so the popup doesn't step through
 * the list itself.
 */
#include "client/meta/modules/inbox_popup_screen.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/store_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/meta/modules/inbox_reading.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/device/open_address.h"
#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(InboxPopupScreen)

void InboxPopupScreen::SetUserObject(const std::any& userObject) {
  const auto* given = std::any_cast<std::vector<InboxMessage>>(&userObject);
  // The pointer form of any_cast gives null for another type or an empty std::any instead of
  // throwing.
  if (!given) throw base::Error(base::ErrorKind::Argument, "Invalid user object type");
  button->ClickAction.Add(this, &InboxPopupScreen::OnButtonClicked);
  text->OnLinkClicked.Add(this, [](const std::string& address) { OpenAddress(address); });
  messages = *given;
  ShowNextMessage();
}

void InboxPopupScreen::ShowNextMessage() {
  // What follows reads messages[0], so an empty list has to end here.
  if (messages.empty()) return ServiceLocator::ScreenManagerService().HideScreen(Type);
  const InboxMessage& message = messages[0];
  text->Set(message.Text);
  // The coin value is for analytics only; a message without rewards is logged as "0".
  const int32_t value =
      message.Claimable ? RewardUtils::GetRewardsTotalValue(message.Claimable->Rewards) : 0;
  AnalyticsManager::LogEvent(InboxMessageAnalytics(message.Id, std::to_string(value)));
  // SetButtonDisplay reads buttonState, so this has to come first.
  buttonState = SetButtonState();
  SetButtonDisplay();
  SetRewardsDisplay();
  // Text and rewards may have changed the size, so the layout is rebuilt after both are set.
  RebuildNow(Rect());
}

InboxPopupScreen::ButtonState InboxPopupScreen::SetButtonState() const {
  // Rewards win over the count: a last message that grants something says Claim, not Close.
  // Without rewards, one message gives Close and three give Next.
  if (messages[0].Claimable) return ButtonState::Claim;
  return messages.size() == 1 ? ButtonState::Close : ButtonState::Next;
}

void InboxPopupScreen::SetButtonDisplay() {
  button->SetText(buttonState == ButtonState::Claim   ? claimButtonText
                  : buttonState == ButtonState::Close ? closeButtonText
                                                      : nextButtonText);
}

void InboxPopupScreen::SetRewardsDisplay() {
  const std::optional<Claimable>& claimable = messages[0].Claimable;
  rewardListContainer->SetActive(claimable.has_value());
  if (claimable) rewardListView->Bind(claimable->Rewards);
}

void InboxPopupScreen::OnButtonClicked() {
  // A copy, so that what follows doesn't depend on the popup that is being closed.
  const InboxMessage message = messages.at(0);
  // Hidden first, because Begin opens a screen of its own: the rewards or the spinner.
  ServiceLocator::ScreenManagerService().HideScreen(Type);
  InboxReading::Begin(message);
}

}  // namespace client
