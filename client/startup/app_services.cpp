#include "client/startup/app_services.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/audio/audio_utils.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/notifications/i_notification_service.h"
#include "client/core/services/service_locator.h"
#include "client/flow/popups/forced_confirmation_popup.h"
#include "client/names.h"
#include "client/presentation/i_screen_manager.h"
#include "client/startup/main.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/open_address.h"
#include "engine/device/window.h"
#include "engine/scene/instantiate.h"
#include "engine/time/engine.h"
#include "protocol/user_data.h"

namespace client {
namespace {

ScreenType CurrentScreen() { return ServiceLocator::ScreenManagerService().CurrentScreen(); }

// The link comes from the backend: it may only lead to a page or into the shop.
void OpenUpdateLink(const std::string& link) {
  std::string scheme = link.substr(0, link.find(':'));
  for (char& c : scheme) c = static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  if (scheme == "https" || scheme == "http" || scheme == "market")
    OpenAddress(link);
  else
    Brackwenlog::LogError("The link to the new version isn't opened: " + link);
}

}  // namespace

AppServices::AppServices(Main& root, const AppServicesConfig& settings)
    : main(root), config(settings) {}

void AppServices::Activate() {
  SceneObject& system = Instantiate(Resources::Load<SceneObject>(config.UiEventsSystemPrefab));
  system.Name = "[UIEventSystem]";
  system.OutliveScenes();
  uiEventsSystem = system;

  Window::SetFrameRate(config.TargetFPS);

  if (config.AudioMixer)
    for (const char* volume : {"MusicVolume", "SfxVolume"})
      config.AudioMixer->Set(
          volume, AudioUtils::LinearToDecibel(Preferences::Float(volume, config.DefaultVolume)));

  Engine::MemoryIsLow.Add(this, &AppServices::onLowMemory);
}

void AppServices::Deactivate() {
  EventBus::UserDataUpdated.Remove(this, &AppServices::onUserDataUpdated);
  Engine::MemoryIsLow.Remove(this, &AppServices::onLowMemory);
  if (uiEventsSystem) uiEventsSystem->Destroy();
}

void AppServices::RestartApp() { main->RestartApp(); }

bool AppServices::IsForceUpdateRequired(const UserData* userData) const {
  return userData && !userData->ForcedUpdateLink.empty();
}

bool AppServices::ShowForceUpdatePopup(const UserData& userData) {
  ServiceLocator::ScreenManagerService().ShowScreen(
      ScreenType::ForcedConfirmation,
      ForcedConfirmationPopup::Properties{
          config.ForceUpdateTextMessage,
          [link = userData.ForcedUpdateLink] { OpenUpdateLink(link); }});
  return true;
}

void AppServices::EnableForceUpdateHandling() {
  EventBus::UserDataUpdated.Add(this, &AppServices::onUserDataUpdated);
}

void AppServices::onUserDataUpdated(std::shared_ptr<UserData> userData) {
  if (IsForceUpdateRequired(userData.get())) ShowForceUpdatePopup(*userData);
}

void AppServices::OnApplicationStarted() {
  const std::string intent = ServiceLocator::NotificationService().GetNotificationIntent();
  AnalyticsManager::LogEvent(SessionStartAnalyticsEvent(!intent.empty(), intent));
}

void AppServices::OnApplicationExited() {
  AnalyticsManager::LogEvent(SessionEndAnalyticsEvent(CurrentScreen()));
}

void AppServices::OnApplicationFocus(bool hasFocus) {
  if (hasFocus)
    AnalyticsManager::LogEvent(AppGainedFocusAnalyticsEvent());
  else
    AnalyticsManager::LogEvent(AppLostFocusAnalyticsEvent());
}

void AppServices::OnApplicationPause(bool isPaused) {
  if (isPaused)
    AnalyticsManager::LogEvent(AppPauseAnalyticsEvent(CurrentScreen()));
  else
    AnalyticsManager::LogEvent(AppUnpauseAnalyticsEvent(CurrentScreen()));
}

void AppServices::onLowMemory() { AnalyticsManager::LogEvent(MemoryWarningEvent()); }

}  // namespace client
