// What concerns the app as a whole.
#pragma once

#include "client/core/services/service.h"

namespace client {

class IAppServices : public IService {
 public:
  // Ends all services and states, and starts anew with the preloader. May be called from within any
  // of them.
  virtual void RestartApp() = 0;

  // Whether the backend wants another version of the app before anything goes on.
  virtual bool IsForceUpdateRequired(const UserData* userData) const = 0;
  virtual bool ShowForceUpdatePopup(const UserData& userData) = 0;
  // From here on the popup comes by itself.
  virtual void EnableForceUpdateHandling() = 0;
};

}  // namespace client
