#pragma once

#include "client/core/services/not_built.h"
#include "client/core/support/i_support_ticket_service.h"

namespace client {

struct SupportTicketServiceConfig {};
FIELDS(SupportTicketServiceConfig)

class SupportTicketService : public ISupportTicketService {
 public:
  explicit SupportTicketService(const SupportTicketServiceConfig&) {}
  void Activate() override {}

  SceneObject* SupportDesk() const override { return nullptr; }
  bool HasSupportTicketUpdates() const override { return false; }
  void LaunchSupportUI() override { NotBuiltYet("SupportTicketService.LaunchSupportUI"); }
};

}  // namespace client
