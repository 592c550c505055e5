/*
 * Takes a tapped message from its rewards to the report to the backend, and keeps its id in
 * `underWay` for all of that time.
 */
#include "client/meta/modules/inbox_reading.h"

#include "client/core/services/service_locator.h"
#include "client/meta/model/reward_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

void InboxReading::Begin(const InboxMessage& message) {
  // Marked before any screen opens, so that a state arriving meanwhile can't bring the message up
  // again.
  underWay.insert(message.Id);
  if (!message.Claimable) return NotifyServerMessageSeen(message.Id);
  // The lambda keeps its own copy of the id, since it runs after Begin has returned, when the
  // player has collected.
  RewardUtils::DoShowClaimedRewards(message.Claimable->Rewards, message.Claimable->Origin,
                                    [id = message.Id] { NotifyServerMessageSeen(id); });
}

void InboxReading::NotifyServerMessageSeen(const std::string& messageId) {
  ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Spinner);
  // Serves as both callbacks of ReadMessage, so either outcome removes the spinner and frees the
  // id.
  const auto end = [messageId] {
    underWay.erase(messageId);
    ServiceLocator::ScreenManagerService().HideScreen(ScreenType::Spinner);
  };
  ServiceLocator::DynamicGameData().ReadMessage(messageId, end, end);
}

}  // namespace client
