/*
 * Declares the settings and the service that tie the game to a support desk. The service keeps its
 * own copy of the settings and holds the desk's client and UI from Activate to Deactivate; outside
 * that span both references are empty.
 */
#pragma once

#include "client/core/outside/support_desk.h"
#include "client/core/support/i_support_ticket_service.h"
#include "engine/data/values.h"

namespace client {

struct SupportTicketServiceConfig {
  Asset<SupportDeskClient> SupportDeskPrefab;
  // Numbers of the ticket's hidden fields.
  int64_t UserIDTag = 0;
  int64_t DisplayNameTag = 0;
  int64_t TotalSpendTag = 0;
};
FIELDS(SupportTicketServiceConfig, SupportDeskPrefab, UserIDTag, DisplayNameTag, TotalSpendTag)

class SupportTicketService : public ISupportTicketService {
 public:
  explicit SupportTicketService(const SupportTicketServiceConfig& settings) : config(settings) {}
  void Activate() override;
  void Deactivate() override;

  SceneObject* SupportDesk() const override;
  bool HasSupportTicketUpdates() const override { return hasSupportTicketUpdates; }
  void LaunchSupportUI() override;

 private:
  void handleCloseSupportUI();
  void fetchSupportTicketUpdates();

  const SupportTicketServiceConfig config;
  Ref<SupportDeskClient> client;
  Ref<SupportDeskUi> ui;
  // The last answer received, false before the first. A request without a result leaves it alone,
  // and so does Deactivate.
  bool hasSupportTicketUpdates = false;
};

}  // namespace client
