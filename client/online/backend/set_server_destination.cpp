/*
 * Fills a drop-down with the names of the backends and reacts to a pick. Options are added in the
 * service's order, so the drop-down's index is also the position in the service's list and the
 * number kept in LocalStorage.
 */
#include "client/online/backend/set_server_destination.h"

#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/online/backend/comm.h"
#include "client/online/backend/i_server_destination_service.h"
#include "client/startup/i_app_services.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SetServerDestination)

void SetServerDestination::Describe(Type<SetServerDestination>& type) {
  type.Operation("SetServer", &SetServerDestination::SetServer);
}

void SetServerDestination::OnCreated() {
  std::vector<std::string> names;
  for (const ServerAddress& address :
       ServiceLocator::ServerDestinationService().GetServerDestinations())
    names.push_back(address.Name);
  dropdown->SetOptions(std::move(names));
}

void SetServerDestination::OnStarted() {
  // Set without the event, so that merely showing the present choice doesn't run SetServer and
  // restart the app.
  dropdown->SetValueWithoutEvent(
      LocalStorage::ServerDestinationOverride()
          ? LocalStorage::LastUsedServerDestination()
          : ServiceLocator::ServerDestinationService().GetIndexByUrl(Comm::Uri));
}

void SetServerDestination::SetServer(int index) {
  // Stored before the early return below, so that picking the entry without an address is
  // remembered too.
  LocalStorage::SetLastUsedServerDestination(index);
  IServerDestinationService& service = ServiceLocator::ServerDestinationService();
  const ServerAddress chosen = service.GetServerDestination(index);
  // Without an address it stands for the scene where one is chosen, at the next start.
  if (chosen.Url.empty() || chosen.Url == Comm::Uri) return;
  service.SetServerURL(chosen);
  ServiceLocator::AppServices().RestartApp();
}

}  // namespace client
