#include "client/core/notifications/notification_platform.h"

namespace client {

void AndroidNotificationPlatform::Init() {
  NotificationPlatform::Init();
  LocalNotifications::RegisterChannel(defaultChannel);
  ClearNotifications();
}

// The answer never comes within the frame that asks: whoever waits for it may be in the middle of a
// transition.
Task<> AndroidNotificationPlatform::RequestPermission(CancelToken cancellationToken) {
  LocalNotifications::RequestPermission();
  return WaitUntil([] { return !LocalNotifications::IsAsking(); }).CancelledBy(cancellationToken);
}

void AndroidNotificationPlatform::SendScheduledNotification(const Notification& notification,
                                                            bool sessionStartRelative) {
  const int64_t now = TimeUtils::EpochMilliseconds(),
                delay = notification.NotificationDelayMilliseconds;
  int64_t fireTime = SessionStartTimeMillisecond + delay;
  if (fireTime < now || !sessionStartRelative) fireTime = now + delay;
  LocalNotifications::Send({.Title = notification.TitleText,
                            .Text = notification.BodyText,
                            .ChannelId = defaultChannel.Id,
                            .FireTime = fireTime});
}

}  // namespace client
