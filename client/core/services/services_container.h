// All services of the client: finds them by their interface, and tells them of the app's life, in
// the order in which they were registered.
//
//   container.Register<IMusicService>(Make<MusicService>(config));
//   container.ActivateAll();
//   container.Resolve<IMusicService>().Stop(true);
//
// A service that throws ends the walk; those after it miss that one call.
#pragma once

#include <concepts>
#include <type_traits>
#include <vector>

#include "client/core/services/dependency_container.h"
#include "client/core/services/service.h"

namespace client {

class ServicesContainer : public Tracked {
 public:
  ~ServicesContainer() override;

  // Only under an abstract class; returns the service, for those that are made with it.
  template <std::derived_from<IService> TServiceInterface>
  TServiceInterface& Register(Owned<TServiceInterface> service) {
    if (!std::is_abstract_v<TServiceInterface>)
      throw base::Error(base::ErrorKind::Argument, "TServiceInterface must be an interface type");
    TServiceInterface& added = *service;
    add(std::move(service));
    container.Register<TServiceInterface>(&added);
    return added;
  }

  template <class TServiceInterface>
  TServiceInterface& Resolve() const {
    return *container.Resolve<TServiceInterface>();
  }

  void ActivateAll();
  void Update();
  void OnAppStarted();
  void OnAppExited();
  void OnAppFocus(bool isFocused);
  void OnAppPause(bool isPaused);

  // The services can still be called, but get no more calls, events or steps of their tasks. Their
  // memory goes with the container.
  void Dispose();

 private:
  void add(Owned<IService> service);
  template <class List, class Call>
  void tell(const List& list, Call call);

  std::vector<Owned<IService>> services;
  std::vector<IUpdateListener*> updateListeners;
  std::vector<IAppFocusListener*> appFocusListeners;
  std::vector<IAppStartListener*> appStartListeners;
  std::vector<IAppExitListener*> appExitListeners;
  std::vector<IAppPauseListener*> appPauseListeners;
  DependencyContainer container;
};

}  // namespace client
