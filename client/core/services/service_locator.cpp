/*
 * Hands out services by looking each one up, at the moment of the call, in the container that
 * Initialize last set. The accessors share one template, which checks the pointer and then asks
 * the container for the service registered under exactly that interface. Nothing is cached here,
 * so once Initialize has been given another container, the next call answers from that one.
 */
#include "client/core/services/service_locator.h"

#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/audio/i_music_service.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/dev/i_screen_logger_service.h"
#include "client/core/notifications/i_notification_service.h"
#include "client/core/services/services_container.h"
#include "client/core/support/i_support_ticket_service.h"
#include "client/hud/launcher/i_two_step_confirmation_service.h"
#include "client/meta/modules/i_modules_service.h"
#include "client/online/backend/i_server_destination_service.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/presentation/i_camera_rig.h"
#include "client/presentation/i_highlight_service.h"
#include "client/presentation/i_indicator_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/startup/i_app_services.h"

namespace client {
namespace {

// The interface's typeid is the key, and typeid needs a complete class. That is why the
// interfaces' headers are included above, where the locator's own header only declares the names.
// A service must have been registered under this very interface: asking for its concrete class or
// another base doesn't find it.
template <class TServiceInterface>
TServiceInterface& Resolve() {
  // Two failures stay apart: no container gives InvalidOperation here, while a container without
  // this service throws KeyNotFound from its own lookup.
  if (!ServiceLocator::ServicesController)
    throw base::Error(base::ErrorKind::InvalidOperation, "The services haven't been built yet");
  return ServiceLocator::ServicesController->Resolve<TServiceInterface>();
}

}  // namespace

// Keeps the bare pointer without owning it. Null is allowed and makes the accessors throw until
// the next call.
void ServiceLocator::Initialize(ServicesContainer* servicesController) {
  ServicesController = servicesController;
}

IAppServices& ServiceLocator::AppServices() { return Resolve<IAppServices>(); }
IModulesService& ServiceLocator::ModulesService() { return Resolve<IModulesService>(); }
IDynamicGameData& ServiceLocator::DynamicGameData() { return Resolve<IDynamicGameData>(); }
IHighlightService& ServiceLocator::HighlightService() { return Resolve<IHighlightService>(); }
INotificationService& ServiceLocator::NotificationService() {
  return Resolve<INotificationService>();
}
IGameHostService& ServiceLocator::GameHostService() { return Resolve<IGameHostService>(); }
IIndicatorService& ServiceLocator::IndicatorService() { return Resolve<IIndicatorService>(); }
ICameraRig& ServiceLocator::CameraRig() { return Resolve<ICameraRig>(); }
IMusicService& ServiceLocator::MusicService() { return Resolve<IMusicService>(); }
IBubbleSetService& ServiceLocator::BubbleSetService() { return Resolve<IBubbleSetService>(); }
IMatchmakingService& ServiceLocator::MatchmakingService() { return Resolve<IMatchmakingService>(); }
IScreenLoggerService& ServiceLocator::ScreenLoggerService() {
  return Resolve<IScreenLoggerService>();
}
IServerDestinationService& ServiceLocator::ServerDestinationService() {
  return Resolve<IServerDestinationService>();
}
ITwoStepConfirmationService& ServiceLocator::TwoStepConfirmationService() {
  return Resolve<ITwoStepConfirmationService>();
}
ISfxService& ServiceLocator::SfxService() { return Resolve<ISfxService>(); }
IDevMenuService& ServiceLocator::DevMenuService() { return Resolve<IDevMenuService>(); }
IScreenManager& ServiceLocator::ScreenManagerService() { return Resolve<IScreenManager>(); }
ISupportTicketService& ServiceLocator::SupportTicketService() {
  return Resolve<ISupportTicketService>();
}
IAssetManagerService& ServiceLocator::AssetManagerService() {
  return Resolve<IAssetManagerService>();
}

}  // namespace client
