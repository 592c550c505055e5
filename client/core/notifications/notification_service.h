#pragma once

#include "client/core/notifications/i_notification_service.h"
#include "client/core/notifications/notification_platform.h"

namespace client {

class IDynamicGameData;

// When the app goes to the background it schedules the backend's reminders, and one for the time at
// which the next chest can be opened. When the app comes back, they go.
class NotificationService : public INotificationService, public IAppPauseListener {
 public:
  NotificationService(IDynamicGameData& gameData, Component& /*host*/)
      : dynamicGameData(gameData) {}
  void Activate() override;

  Task<> RequestPlayerPermission(CancelToken cancellationToken) override;
  std::string GetNotificationIntent() const override;
  void OnApplicationPause(bool isPaused) override;

 private:
  void sendGenericNotifications(const NotificationDictionary& notifications);
  void sendChestNotification(const NotificationDictionary& notifications);

  IDynamicGameData& dynamicGameData;
  Owned<NotificationPlatform> notificationPlatform;
};

}  // namespace client
