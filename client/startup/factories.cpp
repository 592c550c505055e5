/*
 * Makes services whose construction differs by kind or needs more than the settings. Each method
 * checks the kind it is given, then hands the other arguments on to the service's constructor and
 * gives the caller ownership of the result. The kinds come from settings, so the checks also cover
 * numbers that no enumerator has.
 */
#include "client/startup/factories.h"

#include "client/online/game_data/backend_api_dynamic_game_data_provider.h"
#include "client/online/game_data/fake_dynamic_game_data_provider.h"

namespace client {

Owned<IDynamicGameData> DynamicGameDataFactory::Create(ImplementationType implementationType,
                                                       AppRunType appRunType,
                                                       IModulesService& modulesService,
                                                       Component& host) {
  // There is no default case: a value that is neither kind falls out of the switch and reaches the
  // throw below.
  switch (implementationType) {
    case ImplementationType::Backend:
      return Make<BackendApiDynamicGameDataProvider>(modulesService, appRunType);
    case ImplementationType::Fake:
      // The fake gets the host where the backend's provider gets the run type.
      return Make<FakeDynamicGameDataProvider>(modulesService, host);
  }
  const std::string kind = base::NameOf(implementationType);
  throw base::Error::OutOfRange("implementationType", kind,
                                "Can't create provider for type " + kind);
}

Owned<INotificationService> NotificationServiceFactory::Create(ImplementationType type,
                                                               IDynamicGameData& dynamicGameData,
                                                               Component& host) {
  if (type != ImplementationType::Default) FailUnknownKind("type", type);
  return Make<NotificationService>(dynamicGameData, host);
}

Owned<IMatchmakingService> MatchmakingServiceFactory::Create(ImplementationType implementationType,
                                                             const MatchmakingServiceConfig& config,
                                                             IDynamicGameData& dynamicGameData,
                                                             Component& host) {
  if (implementationType != ImplementationType::Relay)
    FailUnknownKind("implementationType", implementationType);
  // The constructor takes the host before the game data, the reverse of this method's parameters.
  return Make<MatchmakingService>(config, host, dynamicGameData);
}

}  // namespace client
