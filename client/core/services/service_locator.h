// How everything but the start-up code reaches the services:
//
//   ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::Settings);
//
// Don't keep what it returns: after a restart of the app there are others.
#pragma once

#include "client/names.h"

namespace client {

class IAppServices;
class IAssetManagerService;
class IBubbleSetService;
class ICameraRig;
class IDevMenuService;
class IDynamicGameData;
class IGameHostService;
class IHighlightService;
class IIndicatorService;
class IMatchmakingService;
class IModulesService;
class IMusicService;
class INotificationService;
class IScreenLoggerService;
class IScreenManager;
class IServerDestinationService;
class ISfxService;
class ISupportTicketService;
class ITwoStepConfirmationService;
class ServicesContainer;

class ServiceLocator {
 public:
  // Called each time the services are built, before they are activated. The container must stay
  // until the next call.
  static void Initialize(ServicesContainer* servicesController);
  static inline ServicesContainer* ServicesController = nullptr;

  static IAppServices& AppServices();
  static IModulesService& ModulesService();
  static IDynamicGameData& DynamicGameData();
  static IHighlightService& HighlightService();
  static INotificationService& NotificationService();
  static IGameHostService& GameHostService();
  static IIndicatorService& IndicatorService();
  static ICameraRig& CameraRig();
  static IMusicService& MusicService();
  static IBubbleSetService& BubbleSetService();
  static IMatchmakingService& MatchmakingService();
  static IScreenLoggerService& ScreenLoggerService();
  static IServerDestinationService& ServerDestinationService();
  static ITwoStepConfirmationService& TwoStepConfirmationService();
  static ISfxService& SfxService();
  static IDevMenuService& DevMenuService();
  static IScreenManager& ScreenManagerService();
  static ISupportTicketService& SupportTicketService();
  static IAssetManagerService& AssetManagerService();
};

}  // namespace client
