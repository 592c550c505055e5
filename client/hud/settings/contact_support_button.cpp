/*
 * Opens the support desk and marks when there is news from it. The button shows itself only if the
 * desk's client is initialized at the start.
 */
#include "client/hud/settings/contact_support_button.h"

#include "client/core/outside/support_desk.h"
#include "client/core/services/service_locator.h"
#include "client/core/support/i_support_ticket_service.h"
#include "engine/scene/scene_object.h"

namespace client {

REGISTER_TYPE(ContactSupportButton)

void ContactSupportButton::Describe(Type<ContactSupportButton>& type) {
  type.Operation("LaunchSupport", &ContactSupportButton::LaunchSupport);
}

void ContactSupportButton::OnStarted() {
  ISupportTicketService& desk = ServiceLocator::SupportTicketService();
  // The event tells only of changes from now on, so the present state is asked for right after.
  desk.OnSupportTicketUpdates.Add(this, &ContactSupportButton::ShowUpdates);
  ShowUpdates(desk.HasSupportTicketUpdates());
  const SceneObject* root = desk.SupportDesk();
  const auto* client = root ? root->Find<SupportDeskClient>() : nullptr;
  // No desk, or one without a client, hides the button too.
  Object().SetActive(client && client->Status == SupportDeskClient::InitStatus::Initialized);
}

void ContactSupportButton::OnDestroyed() {
  // The service would otherwise go on calling a button that is destroyed.
  ServiceLocator::SupportTicketService().OnSupportTicketUpdates.Remove(
      this, &ContactSupportButton::ShowUpdates);
}

void ContactSupportButton::ShowUpdates(bool hasUpdates) {
  ContactUsRedIndicator->SetActive(hasUpdates);
}

void ContactSupportButton::LaunchSupport() {
  ServiceLocator::SupportTicketService().LaunchSupportUI();
}

}  // namespace client
