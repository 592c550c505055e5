#pragma once

#include "client/core/notifications/i_notification_service.h"
#include "client/core/services/not_built.h"

namespace client {

class IDynamicGameData;

class NotificationService : public INotificationService {
 public:
  NotificationService(IDynamicGameData&, Component& /*host*/) {}
  void Activate() override {}

  Task<> RequestPlayerPermission(CancelToken cancellationToken) override {
    NotBuiltYet("NotificationService.RequestPlayerPermission");
    return NextFrame().CancelledBy(cancellationToken);
  }
  std::string GetNotificationIntent() const override { return {}; }
};

}  // namespace client
