/*
 * Brings the app up, steps it, and takes it down or starts it over. The static start creates the
 * object with Main on it and calls Initialize, which builds, publishes and activates the services
 * and makes a state machine without a state. OnStarted then gives the machine its first one. A
 * restart goes through the same Initialize after Dispose, with the settings kept in appConfigs.
 * The engine's events may come before there are services, so their handlers check for them.
 */
#include "client/startup/main.h"

#include <optional>
#include <string>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/logging/application_message_adapter.h"
#include "client/core/logging/engine_logger.h"
#include "client/core/outside/crash_reports.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/match/gameplay_state.h"
#include "client/flow/start/choose_your_destiny_state.h"
#include "client/flow/start/preloader_state.h"
#include "client/online/identity/hosted_authentication.h"
#include "client/startup/app_startup_config.h"
#include "client/startup/glimmora_services_builder.h"
#include "client/startup/glimmora_services_config.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/pointer_events.h"

namespace client {

REGISTER_TYPE(AppStartupConfig)
REGISTER_TYPE(Main)

namespace {

constexpr int MaxLogsProcessedPerFrame = 3;
const std::vector<base::LogKind> IncludedLogTypes = {base::LogKind::Exception, base::LogKind::Error,
                                                     base::LogKind::Assert, base::LogKind::Warning,
                                                     base::LogKind::Log};

// Made in SetUpLog and dropped at shutdown. Main::Update uses it without a check, so it has to
// exist while a Main is stepped.
std::optional<ApplicationMessageToBrackwenlogAdapter> appMessageToLogAdapter;

// May run more than once in a process: emplace ends the former adapter before it makes the new
// one.
void SetUpLog() {
  static EngineLogger engineLogger;
  Brackwenlog::Init();
  Brackwenlog::AddLogger(engineLogger, LogSeverity::Debug);
  appMessageToLogAdapter.emplace(MaxLogsProcessedPerFrame, IncludedLogTypes);
  appMessageToLogAdapter->Activate();
}

}  // namespace

Main::AppConfigs Main::appConfigs;

// Settings hold clips and pictures, which belong to the engine.
const FrameHook Main::shutdown(Phase::Shutdown, [] {
  appConfigs = {};
  appMessageToLogAdapter.reset();
});

// Empties the locator only if it still points to this object's services, so those of another Main
// stay reachable.
Main::~Main() {
  if (ServiceLocator::ServicesController == servicesContainer.get())
    ServiceLocator::Initialize(nullptr);
}

void Main::OnAfterSceneLoad() {
  SetUpLog();
  const auto* startupConfig = FindInScenes<AppStartupConfig>();
  if (!startupConfig) return;
  appConfigs = GetAppConfigs(*startupConfig);

  PointerEvents::SwitchOff();  // until there is a UIEventSystem
  SceneObject& object = SceneObject::New("Main");
  object.OutliveScenes();
  Main& main = object.Add<Main>();

  // The inner call checks the app's settings, the outer one the services' settings. Either throws
  // before any service is built.
  const auto& services = Settings(Settings(appConfigs.AppConfig).Services);
  AttributionService::InitializeAttribution(Settings(services.AttributionService.Config));
  HostedAuthentication::Start();
  Brackwenlog::LogDebug(std::string("Is crashlytics enabled: ") +
                        (CrashReports::IsCollecting() ? "True" : "False"));
  main.Initialize(appConfigs);
}

Main::AppConfigs Main::GetAppConfigs(const AppStartupConfig& startupConfig) {
  return {startupConfig.AppConfig, AppRunType::Normal};
}

// Takes the settings by value because RestartApp passes appConfigs itself: by reference, the move
// below would be from the object onto itself.
void Main::Initialize(AppConfigs configs) {
  appConfigs = std::move(configs);
  const AppConfig& config = Settings(appConfigs.AppConfig);
  // If Build throws, the assignment doesn't happen and the member keeps the former container.
  servicesContainer =
      GlimmoraServicesBuilder::Build(*this, Settings(config.Services), appConfigs.RunType);
  // Comes before the activation, so that services can use the locator from their Activate on.
  ServiceLocator::Initialize(servicesContainer.get());
  servicesContainer->ActivateAll();
  fsm = Make<AppFSM>("AppFSM", config.AppFsmConfig);
  // Only now are there services and a machine for Update. If something above throws, RestartApp
  // has left the component switched off.
  SetEnabled(true);

  // The flag is stored, so a later restart doesn't report the installation again.
  if (!LocalStorage::AppInstalled()) {
    LocalStorage::SetAppInstalled(true);
    AnalyticsManager::LogEvent(AppInstalledAnalyticsEvent());
  }
}

Owned<AsyncState> Main::GetInitialState(InitialAppStateOptions initialState) {
  switch (initialState) {
    case InitialAppStateOptions::ChooseYourDestiny:
      return Make<ChooseYourDestinyState>();
    case InitialAppStateOptions::Gameplay:
      return Make<GameplayState>(ServiceLocator::GameHostService().GetLocalDevGameStartData(),
                                 false);
    case InitialAppStateOptions::Preloader:
      return Make<PreloaderState>();
  }
  // Reached by numbers outside the enum: 5 is logged as "Unknown initial app state: 5".
  Brackwenlog::LogError("Unknown initial app state: " + base::NameOf(initialState) +
                        " - falling back to Preloader.");
  return Make<PreloaderState>();
}

void Main::RestartApp() {
  // Should the new services fail, nothing steps the old ones any more.
  SetEnabled(false);
  Dispose();
  Initialize(appConfigs);
  // OnStarted doesn't come again for this component, so the new machine gets its state here,
  // whatever InitialAppState says.
  fsm->Initialize(Make<PreloaderState>());
}

// Can meet the same container twice, when a restart has failed and is repeated. The machine is
// null by then.
void Main::Dispose() {
  if (servicesContainer) servicesContainer->Dispose();
  if (fsm) fsm->Dispose();
  fsm.reset();
}

void Main::OnCreated() {
  SetEnabled(false);  // until there is something to step
  Engine::FocusChanged.Add(this, &Main::onFocusChanged);
  Engine::PauseChanged.Add(this, &Main::onPauseChanged);
  Engine::Quitting.Add(this, &Main::onQuitting);
}

void Main::OnStarted() {
  servicesContainer->OnAppStarted();
  fsm->Initialize(GetInitialState(appConfigs.AppConfig->InitialAppState));
}

void Main::Update() {
  // A service may restart the app in here. The next line then finds the new machine.
  servicesContainer->Update();
  if (fsm) fsm->Update();  // none if a service has failed to restart the app
  appMessageToLogAdapter->Update();
}

void Main::OnDestroyed() {
  Engine::FocusChanged.Remove(this, &Main::onFocusChanged);
  Engine::PauseChanged.Remove(this, &Main::onPauseChanged);
  Engine::Quitting.Remove(this, &Main::onQuitting);
  Dispose();
}

void Main::onFocusChanged(bool hasFocus) {
  if (servicesContainer) servicesContainer->OnAppFocus(hasFocus);
}
void Main::onPauseChanged(bool isPaused) {
  if (servicesContainer) servicesContainer->OnAppPause(isPaused);
}
void Main::onQuitting() {
  if (servicesContainer) servicesContainer->OnAppExited();
}

}  // namespace client
