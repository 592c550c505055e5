// The way to the people who help players.
#pragma once

#include "client/core/services/service.h"
#include "engine/scene/event.h"

namespace client {

class ISupportTicketService : public IService {
 public:
  virtual SceneObject* SupportDesk() const = 0;
  // Whether an answer waits for the player. Ask right after adding a handler to the event below.
  virtual bool HasSupportTicketUpdates() const = 0;
  virtual void LaunchSupportUI() = 0;

  Event<> OnCloseSupportUI;
  Event<bool> OnSupportTicketUpdates;
};

}  // namespace client
