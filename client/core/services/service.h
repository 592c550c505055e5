// A service: something that the whole client uses and that there is one of, behind an interface.
//
//   class IClock : public IService {                       // the interface, in a file of its own
//    public:
//     virtual int64_t Now() const = 0;
//   };
//   class ClockService : public IClock, public IUpdateListener { ... };
//
// A new service takes such an interface and class, a factory (startup/factories.h), a line in the
// builder (startup/glimmora_services_builder.cpp) and one in the locator (service_locator.h).
//
// - Its constructor may use what the builder hands to it; all others it asks the locator for, from
//   Activate on, each time anew.
// - When the app restarts, services are disposed in order of registration and new ones are made. Old
//   ones can still be called until then: after Dispose, every operation must be harmless.
#pragma once

#include "client/names.h"
#include "engine/scene/tracked.h"

namespace client {

class IService : public Tracked {
 public:
  // Once, when all services are there.
  virtual void Activate() = 0;
  // The service's own end. Only Dispose calls it.
  virtual void Deactivate() {}
  // May come more than once.
  virtual void Dispose() { Deactivate(); }
};

// A service that derives from one of these too gets its call.

class IUpdateListener {
 public:
  virtual ~IUpdateListener() = default;
  virtual void Update() = 0;  // once a frame
};

class IAppStartListener {
 public:
  virtual ~IAppStartListener() = default;
  virtual void OnApplicationStarted() = 0;  // once in a process, not after a restart
};

class IAppExitListener {
 public:
  virtual ~IAppExitListener() = default;
  virtual void OnApplicationExited() = 0;
};

class IAppFocusListener {
 public:
  virtual ~IAppFocusListener() = default;
  virtual void OnApplicationFocus(bool hasFocus) = 0;
};

class IAppPauseListener {
 public:
  virtual ~IAppPauseListener() = default;
  virtual void OnApplicationPause(bool isPaused) = 0;
};

}  // namespace client
