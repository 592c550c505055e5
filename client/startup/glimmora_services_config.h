// The settings of all services: for each its kind, its own settings asset, or both. Read them through
// Settings: what the files leave out is an Error then, not a crash.
#pragma once

#include "client/match/bubble_set.h"
#include "client/startup/app_services.h"
#include "client/startup/app_startup_service.h"
#include "client/startup/factories.h"
#include "engine/data/values.h"

namespace client {

// Gives what the asset holds by reference, or throws an Error that names the type. Services may
// keep that reference, as AppStartupService does, so the asset must stay loaded while they live.
template <class T>
const T& Settings(const Asset<T>& asset) {
  if (asset) return *asset;
  throw base::Error("The app's settings name no " + base::ClassName(typeid(T)));
}

// The form of a member decides how the builder uses it: a Pair fits its Register template, a bare
// kind goes straight to the factory's Create.
struct GlimmoraServicesConfig {
  // The parameters are the enum and the settings type, not the factory: the builder's template can
  // deduce these two from an argument, but not a factory from the enum nested in it.
  template <class TImplementationEnum, class TConfig>
  struct ConfigPair {
    // The braces give the enumerator with the value 0 until the settings say otherwise.
    TImplementationEnum Implementation{};
    Asset<TConfig> Config;
    friend FIELDS(ConfigPair, Implementation, Config)
  };
  // Pair<CameraRigFactory, CameraRigConfig> is ConfigPair<CameraRigFactory::ImplementationType,
  // CameraRigConfig>.
  template <class Factory, class TConfig>
  using Pair = ConfigPair<typename Factory::ImplementationType, TConfig>;

  // The namespace is needed, since the member has the same name as its type.
  Asset<client::BubbleSet> BubbleSet;
  Asset<AppServicesConfig> AppServices;
  Asset<AppStartupServiceConfig> AppStartupService;
  ModulesServiceFactory::ImplementationType ModulesService{};
  DynamicGameDataFactory::ImplementationType DynamicData{};
  Pair<HighlightServiceFactory, HighlightServiceConfig> HighlightService;
  Pair<AssetManagerServiceFactory, AssetManagerServiceConfig> AssetManagerService;
  NotificationServiceFactory::ImplementationType Notifications{};
  Pair<GameHostServiceFactory, GameHostConfig> GameHost;
  IndicatorServiceFactory::ImplementationType Indicators{};
  Pair<CameraRigFactory, CameraRigConfig> CameraRig;
  Pair<MusicServiceFactory, MusicServiceConfig> MusicService;
  Pair<ScreenManagerFactory, ScreenManagerConfig> ScreenManager;
  Pair<MatchmakingServiceFactory, MatchmakingServiceConfig> MatchmakingService;
  Pair<ScreenLoggerServiceFactory, ScreenLoggerServiceConfig> ScreenLoggerService;
  Pair<DevMenuServiceFactory, DevMenuServiceConfig> DevMenuService;
  Pair<ServerDestinationServiceFactory, ServerDestinationServiceConfig> ServerDestinationService;
  TwoStepConfirmationServiceFactory::ImplementationType TwoStepConfirmationService{};
  Pair<SfxServiceFactory, SfxServiceConfig> SfxService;
  Pair<SupportTicketServiceFactory, SupportTicketServiceConfig> SupportTicketService;
  Pair<AttributionServiceFactory, AttributionConfig> AttributionService;
};
// A new setting goes into this list as well as into the struct.
FIELDS(GlimmoraServicesConfig, BubbleSet, AppServices, AppStartupService, ModulesService,
       DynamicData, HighlightService, AssetManagerService, Notifications, GameHost, Indicators,
       CameraRig, MusicService, ScreenManager, MatchmakingService, ScreenLoggerService,
       DevMenuService, ServerDestinationService, TwoStepConfirmationService, SfxService,
       SupportTicketService, AttributionService)

}  // namespace client
