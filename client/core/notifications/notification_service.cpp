/*
 * Schedules notifications when the app is paused and clears them when it comes back. Activate has
 * to run first, since it makes the platform that does the work; before that the public methods do
 * nothing or return something empty. A pause reads the game data as it is at that moment and hands
 * its notifications to two senders, which rely on the platform check made there.
 */
#include "client/core/notifications/notification_service.h"

#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/math/random.h"
#include "protocol/game_config.h"
#include "protocol/user_data.h"

namespace client {

void NotificationService::Activate() {
  notificationPlatform = Make<AndroidNotificationPlatform>();
  notificationPlatform->Init();
}

Task<> NotificationService::RequestPlayerPermission(CancelToken cancellationToken) {
  if (!notificationPlatform) return {};
  return notificationPlatform->RequestPermission(cancellationToken);
}

std::string NotificationService::GetNotificationIntent() const {
  return notificationPlatform ? notificationPlatform->GetNotificationIntent() : "";
}

void NotificationService::OnApplicationPause(bool isPaused) {
  if (!notificationPlatform) return;
  if (!isPaused) return notificationPlatform->ClearNotifications();
  const auto gameConfig = dynamicGameData.GameConfig();
  // Paused before the game data has arrived: there are no texts to send.
  if (!gameConfig) return;
  sendGenericNotifications(gameConfig->Notifications);
  sendChestNotification(gameConfig->Notifications);
}

void NotificationService::sendGenericNotifications(const NotificationDictionary& notifications) {
  const auto* generic = notifications.Find(NotificationType::Generic);
  if (!generic) return;
  for (const Notification& notification : *generic)
    notificationPlatform->SendScheduledNotification(notification, true);
}

void NotificationService::sendChestNotification(const NotificationDictionary& notifications) {
  const auto* chest = notifications.Find(NotificationType::Chest);
  const auto userData = dynamicGameData.UserData();
  if (!chest || chest->empty() || !userData) return;
  const int64_t wait = TimeUtils::MillisecondsUntil(userData->NextChestCharge);
  // The chest is ready already, so there is no moment left to announce.
  if (wait <= 0) return;
  // A copy, since the delay is overwritten below and the config must keep its own. The upper bound
  // is the last index, which is why an empty list has to be turned away above.
  Notification notification =
      (*chest)[static_cast<size_t>(Random::Int(0, static_cast<int>(chest->size()) - 1))];
  notification.NotificationDelayMilliseconds = wait;
  // The wait counts from now. Counted from a session that began 2 hours ago, a wait of 3 hours
  // would end after 1.
  notificationPlatform->SendScheduledNotification(notification, false);
}

}  // namespace client
