// Notifications that the device shows while the app isn't running.
#pragma once

#include <string>

#include "client/core/services/service.h"
#include "engine/time/task.h"

namespace client {

class INotificationService : public IService {
 public:
  // Ends when the player has answered, whatever the answer is. Takes at least one frame.
  virtual Task<> RequestPlayerPermission(CancelToken cancellationToken) = 0;
  // The title of the notification that launched the app, or nothing.
  virtual std::string GetNotificationIntent() const = 0;
};

}  // namespace client
