/*
 * Opens the inbox popup when a new state arrives and when the menu is shown, both by way of
 * ShowMessages, which leaves out what InboxReading is still dealing with.
 */
#include "client/meta/modules/inbox_controller.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/meta/modules/inbox_reading.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

using LegacyEvents = EventBus::LegacyEvents;

InboxController::InboxController() {
  // The set of ids is static and outlives a controller; an id left in it would keep its message
  // hidden.
  InboxReading::Reset();
  LegacyEvents::LegacyMenuViewShown.Add(this, &InboxController::ShowOnTransition);
}

void InboxController::Dispose() {
  LegacyEvents::LegacyMenuViewShown.Remove(this, &InboxController::ShowOnTransition);
}

void InboxController::OnStateSet() {
  // SetProtocol also gets here when an old state is merely read again, which must not open the
  // popup once more.
  if (hasNewState) ShowMessages();
}

void InboxController::ShowMessages() {
  // The menu can be shown before the backend has sent a state.
  if (!State) return;
  // Filtering works on a copy, so State keeps the messages that are under way.
  std::vector<InboxMessage> messages = State->Messages;
  std::erase_if(messages,
                [](const InboxMessage& message) { return InboxReading::IsUnderWay(message.Id); });
  if (!messages.empty())
    ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::InboxPopup, messages);
}

}  // namespace client
