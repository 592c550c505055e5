// Starts recording the session, once the backend says that this player's is wanted.
#pragma once

#include <memory>
#include <string>

#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

struct AppStartupServiceConfig {
  std::string SessionRecordingKey;  // empty: nothing is recorded
};
FIELDS(AppStartupServiceConfig, SessionRecordingKey)

class IAppStartupService : public IService {};

class AppStartupService : public IAppStartupService {
 public:
  explicit AppStartupService(const AppStartupServiceConfig& settings) : config(settings) {}

  void Activate() override;
  void Deactivate() override;

 private:
  void initializeSessionRecording(std::shared_ptr<UserData>);

  const AppStartupServiceConfig& config;
};

}  // namespace client
