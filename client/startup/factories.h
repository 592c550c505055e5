// The factories of all services that come in kinds.
#pragma once

#include "client/core/assets/asset_manager_service.h"
#include "client/core/attribution/attribution_service.h"
#include "client/core/audio/music_service.h"
#include "client/core/audio/sfx_service.h"
#include "client/core/dev/dev_menu_service_config.h"
#include "client/core/dev/dev_menu_service_empty.h"
#include "client/core/dev/screen_logger_service.h"
#include "client/core/notifications/notification_service.h"
#include "client/core/services/app_run_type.h"
#include "client/core/services/service_factory.h"
#include "client/core/support/support_ticket_service.h"
#include "client/hud/launcher/two_step_confirmation_service.h"
#include "client/meta/modules/modules_service.h"
#include "client/online/backend/server_destination_service.h"
#include "client/online/host/game_host_service.h"
#include "client/online/matchmaking/matchmaking_service.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/highlight_service.h"
#include "client/presentation/indicator_service.h"
#include "client/presentation/screen_manager.h"

namespace client {

using ScreenLoggerServiceFactory = ServiceFactory<IScreenLoggerService, ScreenLoggerService>;
using AssetManagerServiceFactory = ServiceFactory<IAssetManagerService, AssetManagerService>;
using ModulesServiceFactory = ServiceFactory<IModulesService, ModulesService>;
using HighlightServiceFactory = ServiceFactory<IHighlightService, HighlightService>;
using GameHostServiceFactory = ServiceFactory<IGameHostService, GameHostService>;
using IndicatorServiceFactory = ServiceFactory<IIndicatorService, IndicatorService>;
using CameraRigFactory = ServiceFactory<ICameraRig, CameraRig>;
using MusicServiceFactory = ServiceFactory<IMusicService, MusicService>;
using ScreenManagerFactory = ServiceFactory<IScreenManager, ScreenManager>;
using ServerDestinationServiceFactory =
    ServiceFactory<IServerDestinationService, ServerDestinationService>;
using TwoStepConfirmationServiceFactory =
    ServiceFactory<ITwoStepConfirmationService, TwoStepConfirmationService>;
using SfxServiceFactory = ServiceFactory<ISfxService, SfxService>;
using SupportTicketServiceFactory = ServiceFactory<ISupportTicketService, SupportTicketService>;
using AttributionServiceFactory = ServiceFactory<IAttributionService, AttributionService>;

// Chooses where the game's data comes from. Create takes what either kind may need: Backend is
// built without the host, Fake without the run type.
struct DynamicGameDataFactory {
  // Backend comes first and so has the value 0. A value-initialized setting, such as
  // DynamicData{}, therefore means Backend.
  enum class ImplementationType { Backend, Fake };
  // Repeats the enumerators by name, so a new kind goes here as well as into the enum and into the
  // switch in Create.
  friend ENUM_NAMES(ImplementationType, Backend, Fake);

  // Throws an OutOfRange error for a value that is neither kind, instead of returning null.
  static Owned<IDynamicGameData> Create(ImplementationType implementationType,
                                        AppRunType appRunType, IModulesService& modulesService,
                                        Component& host);
};

// There is one kind, but it still comes from the settings, so Create compares it before it builds
// anything.
struct NotificationServiceFactory {
  enum class ImplementationType { Default };
  friend ENUM_NAMES(ImplementationType, Default);

  // Takes no settings asset, only the kind. The builder therefore calls it directly and not
  // through its Register template, which passes settings as the second argument.
  static Owned<INotificationService> Create(ImplementationType type,
                                            IDynamicGameData& dynamicGameData, Component& host);
};

struct MatchmakingServiceFactory {
  enum class ImplementationType { Relay };
  friend ENUM_NAMES(ImplementationType, Relay);

  // The order of the parameters matters: the builder's Register template passes the kind first,
  // then the settings, then whatever else the service needs, here the game data and the host.
  static Owned<IMatchmakingService> Create(ImplementationType implementationType,
                                           const MatchmakingServiceConfig& config,
                                           IDynamicGameData& dynamicGameData, Component& host);
};

// Builds for players have no developers' menu, whatever the settings say.
struct DevMenuServiceFactory {
  // The settings need this type even with a single kind, since Pair takes ImplementationType from
  // the factory it is given.
  enum class ImplementationType { Default };
  friend ENUM_NAMES(ImplementationType, Default);

  // Neither parameter is read, hence no names: a null config is fine here, and the result is the
  // empty menu for whatever kind is passed.
  static Owned<IDevMenuService> Create(ImplementationType, const DevMenuServiceConfig*) {
    return Make<DevMenuServiceEmpty>();
  }
};

}  // namespace client
