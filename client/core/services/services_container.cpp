/*
 * Keeps the services in order of registration and sorts each, when it is added, into the lists of
 * the listeners it implements. A call of the app's life walks just the matching list. All walks
 * but the one in Dispose go through tell, which stops once the container has ended.
 */
#include "client/core/services/services_container.h"

namespace client {
namespace {

// Casts across to a base unrelated to IService, which is looked up in the whole object at run
// time; a service without it gives null and is left out.
template <class Listener>
void AddIfOne(std::vector<Listener*>& listeners, IService& service) {
  if (auto* listener = dynamic_cast<Listener*>(&service)) listeners.push_back(listener);
}

}  // namespace

ServicesContainer::~ServicesContainer() = default;

void ServicesContainer::add(Owned<IService> service) {
  // Taken before the move, which leaves service null.
  IService& added = *service;
  services.push_back(std::move(service));
  AddIfOne(updateListeners, added);
  AddIfOne(appStartListeners, added);
  AddIfOne(appExitListeners, added);
  AddIfOne(appFocusListeners, added);
  AddIfOne(appPauseListeners, added);
}

// A service may restart the app from within its call: then the walk is over.
template <class List, class Call>
void ServicesContainer::tell(const List& list, Call call) {
  const size_t count = list.size();
  for (size_t i = 0; i < count && !HasEnded(); ++i) {
    call(*list[i]);
    if (list.size() != count)
      throw base::Error(base::ErrorKind::InvalidOperation,
                        "A service was registered while others were being called");
  }
}

void ServicesContainer::ActivateAll() {
  tell(services, [](IService& service) { service.Activate(); });
}

void ServicesContainer::Update() {
  tell(updateListeners, [](auto& listener) { listener.Update(); });
}
void ServicesContainer::OnAppStarted() {
  tell(appStartListeners, [](auto& listener) { listener.OnApplicationStarted(); });
}
void ServicesContainer::OnAppExited() {
  tell(appExitListeners, [](auto& listener) { listener.OnApplicationExited(); });
}
void ServicesContainer::OnAppFocus(bool isFocused) {
  tell(appFocusListeners, [=](auto& listener) { listener.OnApplicationFocus(isFocused); });
}
void ServicesContainer::OnAppPause(bool isPaused) {
  tell(appPauseListeners, [=](auto& listener) { listener.OnApplicationPause(isPaused); });
}

// Ends the container first, so that a walk from which Dispose was called goes no further.
void ServicesContainer::Dispose() {
  End();
  for (const auto& service : services) {
    service->Dispose();
    service->End();
  }
}

}  // namespace client
