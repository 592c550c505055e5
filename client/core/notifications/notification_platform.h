// What the notification service needs of a device, and the two kinds of devices.
#pragma once

#include "client/core/util/time_utils.h"
#include "client/names.h"
#include "engine/device/local_notifications.h"
#include "engine/scene/tracked.h"
#include "engine/time/task.h"
#include "protocol/notification.h"

namespace client {

class NotificationPlatform : public Tracked {
 public:
  int64_t SessionStartTimeMillisecond = 0;  // since 1970, UTC

  virtual void Init() { SetSessionStartTime(); }
  // Ends when the player has answered, whatever the answer is.
  virtual Task<> RequestPermission(CancelToken cancellationToken) = 0;
  // The delay counts from the start of the session, or from now where that is over already.
  virtual void SendScheduledNotification(const Notification& notification,
                                         bool sessionStartRelative) = 0;
  virtual std::string GetNotificationIntent() = 0;
  virtual void ClearNotifications() = 0;

  void SetSessionStartTime() { SessionStartTimeMillisecond = TimeUtils::EpochMilliseconds(); }
};

class AndroidNotificationPlatform : public NotificationPlatform {
 public:
  void Init() override;
  Task<> RequestPermission(CancelToken cancellationToken) override;
  void SendScheduledNotification(const Notification& notification,
                                 bool sessionStartRelative) override;
  std::string GetNotificationIntent() override { return LocalNotifications::LastIntentTitle(); }
  void ClearNotifications() override { LocalNotifications::CancelAll(); }

 private:
  const LocalNotifications::Channel defaultChannel{"Channel ID", "Reminders", "", 4};
};

// A device without notifications.
class EditorNotificationPlatform : public NotificationPlatform {
 public:
  Task<> RequestPermission(CancelToken) override { return {}; }
  void SendScheduledNotification(const Notification&, bool) override {}
  std::string GetNotificationIntent() override { return {}; }
  void ClearNotifications() override {}
};

}  // namespace client
