/*
 * Creates the services from their settings and collects them in one container, which the caller
 * then owns. Services made early are handed to later ones by reference: the modules to the game
 * data, the game data to notifications, host and matchmaking, the bubble set to confirmations and
 * sounds. A line can therefore move up only as far as the services it uses. If a setting is
 * absent, the Error leaves Build and the caller gets no container.
 */
#include "client/startup/glimmora_services_builder.h"

#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/bubble_set_service.h"
#include "client/startup/glimmora_services_config.h"
#include "client/startup/main.h"

namespace client {
namespace {

// For factories that take a kind, then settings, then anything else. The caller names Interface
// and Factory, the rest is deduced: with config.GameHost and gameData it calls
// GameHostServiceFactory::Create(kind, settings, gameData).
template <class Interface, class Factory, class Kind, class Config, class... Arguments>
Interface& Register(ServicesContainer& container,
                    const GlimmoraServicesConfig::ConfigPair<Kind, Config>& pair,
                    Arguments&... arguments) {
  return container.Register<Interface>(
      Factory::Create(pair.Implementation, Settings(pair.Config), arguments...));
}

}  // namespace

// main serves twice: as the app behind AppServices and as the host component of several services.
Owned<ServicesContainer> GlimmoraServicesBuilder::Build(Main& main,
                                                        const GlimmoraServicesConfig& config,
                                                        AppRunType appRunType) {
  auto services = Make<ServicesContainer>();
  ServicesContainer& c = *services;

  c.Register<IAppStartupService>(Make<AppStartupService>(Settings(config.AppStartupService)));
  c.Register<IAppServices>(Make<AppServices>(main, Settings(config.AppServices)));
  Register<IScreenLoggerService, ScreenLoggerServiceFactory>(c, config.ScreenLoggerService);

  // Called for its Error alone. SetBubbleSet takes the asset itself, so nothing else here would
  // notice an empty one.
  Settings(config.BubbleSet);  // is there one?
  auto holder = Make<BubbleSetService>();
  holder->SetBubbleSet(config.BubbleSet);
  // After the move holder is empty, so the bubble set is read through the reference that Register
  // returns.
  BubbleSet& bubbleSet = c.Register<IBubbleSetService>(std::move(holder)).BubbleSet();

  Register<IAssetManagerService, AssetManagerServiceFactory>(c, config.AssetManagerService);
  c.Register<IDevMenuService>(Make<DevMenuServiceEmpty>());
  auto& modules = c.Register<IModulesService>(ModulesServiceFactory::Create(config.ModulesService));
  auto& gameData = c.Register<IDynamicGameData>(
      DynamicGameDataFactory::Create(config.DynamicData, appRunType, modules, main));
  Register<IHighlightService, HighlightServiceFactory>(c, config.HighlightService);
  c.Register<INotificationService>(
      NotificationServiceFactory::Create(config.Notifications, gameData, main));
  Register<IGameHostService, GameHostServiceFactory>(c, config.GameHost, gameData);
  c.Register<IIndicatorService>(IndicatorServiceFactory::Create(config.Indicators));
  Register<ICameraRig, CameraRigFactory>(c, config.CameraRig);
  Register<IMusicService, MusicServiceFactory>(c, config.MusicService);
  Register<IScreenManager, ScreenManagerFactory>(c, config.ScreenManager);
  Register<IMatchmakingService, MatchmakingServiceFactory>(c, config.MatchmakingService, gameData,
                                                           main);
  Register<IServerDestinationService, ServerDestinationServiceFactory>(
      c, config.ServerDestinationService);
  c.Register<ITwoStepConfirmationService>(
      TwoStepConfirmationServiceFactory::Create(config.TwoStepConfirmationService, bubbleSet));
  Register<ISfxService, SfxServiceFactory>(c, config.SfxService, bubbleSet);
  Register<ISupportTicketService, SupportTicketServiceFactory>(c, config.SupportTicketService);
  Register<IAttributionService, AttributionServiceFactory>(c, config.AttributionService);
  return services;
}

}  // namespace client
