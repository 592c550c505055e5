/*
 * Keeps one support desk object from Activate to Deactivate and passes its news on. When the desk
 * reports that it is initialized, and again when its UI closes, it is asked for updates; the
 * answer is remembered and raised as an event. Launching needs a finished initialization and user
 * data, since the ticket's hidden fields are filled from that data.
 */
#include "client/core/support/support_ticket_service.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"
#include "protocol/purchase_stats.h"
#include "protocol/user_data.h"

namespace client {

REGISTER_TYPE(SupportDeskClient)
REGISTER_TYPE(SupportDeskUi)

void SupportTicketService::Activate() {
  // Without a prefab in the config a bare object with just the client is made. That is why the UI
  // is looked up below and added where it is missing.
  client = config.SupportDeskPrefab ? Instantiate(*config.SupportDeskPrefab)
                                    : SceneObject::New("SupportDesk").Add<SupportDeskClient>();
  SceneObject& object = client->Object();
  object.OutliveScenes();
  ui = object.Find<SupportDeskUi>();
  if (!ui) ui = object.Add<SupportDeskUi>();
  ui->HideCanvas();
  client->Initialized.Add(this, &SupportTicketService::fetchSupportTicketUpdates);
  ui->Closed.Add(this, &SupportTicketService::handleCloseSupportUI);
}

void SupportTicketService::Deactivate() {
  if (client) {
    // The desk may still speak until the frame is over.
    client->Initialized.Remove(this, &SupportTicketService::fetchSupportTicketUpdates);
    if (ui) ui->Closed.Remove(this, &SupportTicketService::handleCloseSupportUI);
    client->Object().Destroy();
  }
  // Emptied so that SupportDesk() gives null and LaunchSupportUI() refuses until the next
  // Activate.
  client = {};
  ui = {};
}

SceneObject* SupportTicketService::SupportDesk() const {
  return client ? &client->Object() : nullptr;
}

void SupportTicketService::LaunchSupportUI() {
  const auto fail = [](const char* why) {
    Brackwenlog::LogError(std::string("Cannot open support UI - ") + why, {"SupportTicketService"});
  };
  if (!client || client->Status != SupportDeskClient::InitStatus::Initialized)
    return fail("SupportDesk is not initialized.");
  const IDynamicGameData& gameData = ServiceLocator::DynamicGameData();
  const auto userData = gameData.UserData();
  if (!userData) return fail("User data is null.");
  client->Object().SetActive(true);
  // Missing purchase stats don't stop the launch as missing user data does: the spend is then sent
  // as "0".
  const auto purchases = gameData.PurchaseStats();
  ui->SetInvisibleFields(
      {{config.UserIDTag, userData->user_id},
       {config.DisplayNameTag, userData->displayName},
       {config.TotalSpendTag, purchases ? purchases->TotalSpend.ToText() : "0"}});
  ui->OpenSupport("");
}

void SupportTicketService::handleCloseSupportUI() {
  client->ResumeApplication();
  fetchSupportTicketUpdates();
  OnCloseSupportUI.Raise();
}

void SupportTicketService::fetchSupportTicketUpdates() {
  client->RequestUpdates([this](std::optional<bool> hasUpdates) {
    // No value means no answer: the last known state stays and no event is raised.
    if (!hasUpdates) return;
    hasSupportTicketUpdates = *hasUpdates;
    OnSupportTicketUpdates.Raise(*hasUpdates);
  });
}

}  // namespace client
