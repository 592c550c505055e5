/*
 * Writes the current backend's name into a label at creation, then follows OnServerChanged while
 * enabled.
 */
#include "client/online/backend/server_destination_display.h"

#include "client/core/services/service_locator.h"
#include "client/online/backend/server_destination_service.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ServerDestinationDisplay)

void ServerDestinationDisplay::OnCreated() {
  Object().OutliveScenes();
  // The event tells only of later changes, so the present address has to be asked for once.
  show(ServiceLocator::ServerDestinationService().GetCurrentServerDestination());
}
void ServerDestinationDisplay::OnEnabled() {
  ServerDestinationService::OnServerChanged.Add(this, &ServerDestinationDisplay::show);
}
void ServerDestinationDisplay::OnDisabled() {
  // Must name the same object and method as the Add.
  ServerDestinationService::OnServerChanged.Remove(this, &ServerDestinationDisplay::show);
}

void ServerDestinationDisplay::show(const ServerAddress& address) {
  tmp->SetText("Server: " + address.Name);
}

}  // namespace client
