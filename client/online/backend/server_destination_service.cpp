/*
 * Builds the list of backends, applies a remembered choice at activation and switches Comm to
 * another address. The choice is stored as a position in the list, while the backend in use is
 * found again by its address in Comm::Uri.
 */
#include "client/online/backend/server_destination_service.h"

#include "client/core/events/event_bus.h"
#include "client/core/storage/local_storage.h"
#include "client/online/backend/comm.h"
#include "engine/scene/scenes.h"

namespace client {
namespace {

constexpr const char* PickerScene = "ChooseYourDestiny";

}  // namespace

std::vector<ServerAddress> ServerDestinationService::DefaultServerDestinations() {
  // Stored choices are positions in this order, so moving an entry changes what they mean: 0 is
  // the picker, 4 is Prod, 7 is Local, and the configured ones begin at 8.
  return {{"Choose Your Destiny", ""},    {"Dev", Comm::URI_DEV},    {"Proto", Comm::URI_PROTO},
          {"Staging", Comm::URI_STAGING}, {"Prod", Comm::URI_PROD},  {"Prod A", Comm::URI_PROD_A},
          {"Prod B", Comm::URI_PROD_B},   {"Local", Comm::URI_LOCAL}};
}

void ServerDestinationService::Activate() {
  // The list has to be complete before a remembered position is looked up in it.
  serverDestinations = DefaultServerDestinations();
  serverDestinations.insert(serverDestinations.end(), config.serverDestinations.begin(),
                            config.serverDestinations.end());
  EventBus::ShowPreloaderError.Add(this, &ServerDestinationService::forgetChoice);
  if (LocalStorage::ServerDestinationOverride()) loadRememberedChoice();
}

void ServerDestinationService::Deactivate() {
  EventBus::ShowPreloaderError.Remove(this, &ServerDestinationService::forgetChoice);
}

// What can't be chosen any more is forgotten, or no later start would work.
void ServerDestinationService::loadRememberedChoice() {
  const int index = LocalStorage::LastUsedServerDestination();
  // The picker has no address, so it is handled before the check that refuses entries without one.
  if (index == 0) {
    Scenes::Load(PickerScene);
  } else if (index > 0 && static_cast<size_t>(index) < serverDestinations.size() &&
             !serverDestinations[static_cast<size_t>(index)].Url.empty()) {
    SetServerURL(serverDestinations[static_cast<size_t>(index)]);
  } else {
    LocalStorage::SetServerDestinationOverride(false);
  }
}

void ServerDestinationService::forgetChoice(std::string) {
  LocalStorage::SetServerDestinationOverride(false);
}

const ServerAddress& ServerDestinationService::GetServerDestination(int index) const {
  if (index >= 0 && static_cast<size_t>(index) < serverDestinations.size())
    return serverDestinations[static_cast<size_t>(index)];
  throw base::Error::OutOfRange("index", std::to_string(index),
                                "There is no server destination " + std::to_string(index));
}

int ServerDestinationService::GetIndexByUrl(const std::string& url) const {
  // The first match counts: a configured entry that repeats the address of Prod still gives 4.
  for (size_t i = 0; i < serverDestinations.size(); ++i)
    if (serverDestinations[i].Url == url) return static_cast<int>(i);
  return 0;
}

void ServerDestinationService::SetServerURL(const ServerAddress& serverData) {
  // Changed before the event, so that handlers already find the new address in Comm.
  Comm::Uri = serverData.Url;
  OnServerChanged.Raise(serverData);
}

const ServerAddress& ServerDestinationService::GetCurrentServerDestination() const {
  // An unlisted address falls back to position 0. Before Activate the list is empty and this
  // throws.
  return serverDestinations.at(static_cast<size_t>(GetIndexByUrl(Comm::Uri)));
}

}  // namespace client
