/*
 * Shows the backends to choose from and edits the id to sign in with. PreTransitionIn loads the
 * view's prefab, and Enter instantiates it, fills it from the destination service and local
 * storage, and connects its events. A chosen destination is handed to the service and the app
 * restarts, while changes to the id or the toggle go straight to local storage.
 */
#include "client/flow/start/choose_your_destiny_state.h"

#include <algorithm>

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/startup/i_app_services.h"
#include "engine/scene/instantiate.h"

namespace client {
namespace {

// Ids are pasted, with blanks around them and invisible ones within.
std::string Cleaned(std::string id) {
  static const std::string zeroWidthSpace = "\u200B";
  const auto isBlank = [](char c) { return c == ' ' || (c >= '\t' && c <= '\r'); };
  while (!id.empty() && isBlank(id.back())) id.pop_back();
  // The back is trimmed before the front: "\t42 \n" becomes "\t42" and then "42". A text of
  // nothing but blanks is already empty here.
  id.erase(id.begin(), std::find_if_not(id.begin(), id.end(), isBlank));
  // In UTF-8 this character takes several bytes, so it is found and erased as a string, not by the
  // test for single characters.
  for (size_t at; (at = id.find(zeroWidthSpace)) != std::string::npos;)
    id.erase(at, zeroWidthSpace.size());
  return id;
}

}  // namespace

Task<> ChooseYourDestinyState::PreTransitionIn(CancelToken token) {
  viewPrefab =
      co_await ServiceLocator::AssetManagerService().Load<ChooseYourDestinyView>().CancelledBy(
          token);
}

void ChooseYourDestinyState::Enter() {
  allDestinations = ServiceLocator::ServerDestinationService().GetServerDestinations();
  std::vector<std::string> names;
  // Destinations without a URL get no button, though they stay in allDestinations.
  for (const ServerAddress& destination : allDestinations)
    if (!destination.Url.empty()) names.push_back(destination.Name);
  view = Instantiate(viewPrefab);
  view->SetDestinationOptions(names);
  // The stored values go in before the handlers are connected, so filling the view can't come back
  // here as an edit.
  view->SetIsRememberUserOverride(LocalStorage::RememberUserOverride());
  view->SetUserOverride(LocalStorage::UserLogInOverrideID());
  view->OnDestinationSelected.Add(this, &ChooseYourDestinyState::OnServerDestinationSelected);
  view->OnUserOverrideChanged.Add(this, &ChooseYourDestinyState::OnUserOverrideChanged);
  view->OnRememberOverrideToggled.Add(this, &ChooseYourDestinyState::OnRememberOverrideToggled);
}

void ChooseYourDestinyState::OnServerDestinationSelected(std::string destinationName) {
  // The buttons were named from this same list. Of two destinations with equal names, the first is
  // taken.
  const auto chosen =
      std::find_if(allDestinations.begin(), allDestinations.end(),
                   [&](const ServerAddress& each) { return each.Name == destinationName; });
  ServiceLocator::ServerDestinationService().SetServerURL(*chosen);
  ServiceLocator::AppServices().RestartApp();
}

void ChooseYourDestinyState::OnUserOverrideChanged(std::string newUserOverride) {
  const std::string id = Cleaned(std::move(newUserOverride));
  LocalStorage::SetUserLogInOverrideID(id);
  LocalStorage::SetUserLogInOverride(!id.empty());
  // An empty id also clears the remember setting, while any other id keeps it as it was. The
  // toggle is then brought in line.
  LocalStorage::SetRememberUserOverride(!id.empty() && LocalStorage::RememberUserOverride());
  view->SetIsRememberUserOverride(LocalStorage::RememberUserOverride());
}

void ChooseYourDestinyState::OnRememberOverrideToggled(bool toggleValue) {
  LocalStorage::SetRememberUserOverride(toggleValue);
}

void ChooseYourDestinyState::DisposeView() {
  if (!view) return;
  view->Object().Destroy();
  view = nullptr;
}

}  // namespace client
