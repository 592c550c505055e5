/*
 * Runs the start of the app as a chain of coroutines. Enter launches PreloadOrRestart, which
 * awaits Preload; that signs the player in, stops if an update is forced, loads assets, asks for
 * the notification permission and lets OnPreloadComplete choose the next state. A failure leads to
 * a pause and a restart of the app, a cancellation doesn't. Login answers arrive on the event bus,
 * are kept in lastLoginState and are awaited by WaitUntilLoginStateChange.
 */
#include "client/flow/start/preloader_state.h"

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/app_analytics_events.h"
#include "client/core/analytics/player_analytics_events.h"
#include "client/core/assets/i_asset_manager_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/fsm/async_fsm.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/notifications/i_notification_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/core/util/string_extensions.h"
#include "client/flow/match/gameplay_state.h"
#include "client/flow/menu/legacy_menu_state.h"
#include "client/flow/stars/main_menu_state.h"
#include "client/flow/start/preloader_progress.h"
#include "client/match/match_views.h"
#include "client/meta/modules/i_modules_service.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_game_host_service.h"
#include "client/online/matchmaking/relay_matchmaking.h"
#include "client/startup/i_app_services.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scenes.h"

namespace client {

Task<> PreloaderState::PreTransitionIn(CancelToken token) {
  if (!viewPrefab)
    viewPrefab =
        co_await ServiceLocator::AssetManagerService().Load<AppPreloaderView>().CancelledBy(token);
}

Task<> PreloaderState::DuringTransitionIn(CancelToken token) {
  // A restart may come while the app changes between menu and match, and both are there.
  if (!Scenes::IsLoaded("Main") || Scenes::IsLoaded(GameplayState::SceneName))
    co_await Scenes::Load("Main").CancelledBy(token);
  // Preload reports to this instance, so it has to exist before Enter starts the work.
  view = Instantiate(viewPrefab);
}

void PreloaderState::Enter() {
  RelayMatchmaking::matchDisconnected = false;  // a restart leaves the lost match behind
  // Connected before the preload begins, because answers to login attempts reach this state only
  // through the event.
  EventBus::LoginStateChange.Add(this, &PreloaderState::onLoginStateChange);
  const CancelToken token = preloadCancelSource.emplace().Token();
  // Enter doesn't wait for the preload. The state may be gone when it ends, so the callback checks
  // its Ref.
  PreloadOrRestart(token).WhenDone([self = Ref<PreloaderState>(this)] {
    if (self) self->preloadCancelSource.reset();
  });
  Fsm->ClearHistory();
  ServiceLocator::DevMenuService().SetDesiredState(DevMenuState::Log);
}

Task<> PreloaderState::PostTransitionOut(CancelToken) {
  ServiceLocator::AssetManagerService().UnloadAllUnused();
  return {};
}

void PreloaderState::Dispose() {
  EventBus::LoginStateChange.Remove(this, &PreloaderState::onLoginStateChange);
  if (view) view->Object().Destroy();
  view = nullptr;
  // The source is reset when the preload ends, so there is something to cancel only while it runs.
  if (preloadCancelSource) preloadCancelSource->Cancel();
}

// ---- The steps

// What the backend has said may be unusable, and better when all of it is asked anew.
Task<> PreloaderState::PreloadOrRestart(CancelToken token) {
  // Kept in a variable because the handler below asks for its status, to tell a cancellation from
  // a failure.
  const Task<> preloading = Preload(token);
  try {
    co_return co_await preloading;
  } catch (const std::exception& error) {
    if (preloading.Status() == TaskStatus::Cancelled) throw;
    Brackwenlog::LogError(StringExtensions::Format("The game can't begin: {0}", error.what()),
                          {LogTag});
  }
  // Reached only after a failure, since success has returned above. The wait stands outside the
  // handler because C++ allows no co_await in a catch block.
  co_await Delay(retryDelay()).CancelledBy(token);
  ServiceLocator::AppServices().RestartApp();
}

Task<> PreloaderState::Preload(CancelToken token) {
  const int64_t start = Time::Utc();
  AnalyticsManager::LogEvent(AppLoadStartAnalyticsEvent());
  const PreloaderStateConfig weights = config ? *config : PreloaderStateConfig();
  const auto login = std::make_shared<PreloaderStepProgress>(weights.LoginProgressWeight);
  const auto assets = std::make_shared<PreloaderStepProgress>(weights.RemoteAssetsProgressWeight);
  const auto modules = std::make_shared<PreloaderStepProgress>(weights.LoadModulesProgressWeight);
  const auto all = Make<PreloaderGlobalProgress>();
  // The weights divide the bar: with 2, 1 and 1, a finished login alone brings the total to 0.5.
  all->Initialize({login, assets, modules});
  all->ProgressChanged.Add(view.Get(), &AppPreloaderView::SetProgress);
  // Has to come before the first report, because SetProgress throws while the view isn't started.
  view->StartProgressDisplay();

  Brackwenlog::LogDebug("Starting login process...", {LogTag});
  co_await Login(login, token);

  Brackwenlog::LogDebug("Checking for force update...", {LogTag});
  IAppServices& app = ServiceLocator::AppServices();
  const auto user = ServiceLocator::DynamicGameData().UserData();
  if (app.IsForceUpdateRequired(user.get())) {
    app.ShowForceUpdatePopup(*user);
    view->PauseFakeProgress();
    // This counts as a normal end, so no restart follows, and the app stays in this state behind
    // the popup.
    co_return;
  }

  Brackwenlog::LogDebug("Loading the match's data...", {LogTag});
  MatchAssets();
  assets->Report(1);

  Brackwenlog::LogDebug("Loading module assets...", {LogTag});
  // The callback holds its own share of the step, so the step outlives this coroutine if loading
  // still reports after a cancellation.
  const std::function<void(float)> onModules = [modules](float progress) {
    modules->Report(progress);
  };
  const Task<> loadingModules = ServiceLocator::ModulesService().PreloadModulesAssets(onModules);
  co_await loadingModules.CancelledBy(token);

  Brackwenlog::LogDebug("Requesting notification permissions from user...", {LogTag});
  co_await ServiceLocator::NotificationService().RequestPlayerPermission(token);

  // A difference of 2500 is logged as 2.5 seconds, while the analytics event gets the 2500.
  const auto milliseconds = static_cast<double>(Time::Utc() - start);
  Brackwenlog::LogDebug(
      StringExtensions::Format("Preloader complete after {0} seconds!", milliseconds / 1000),
      {LogTag});
  AnalyticsManager::LogEvent(AppLoadEndAnalyticsEvent(milliseconds));
  co_await view->AnimateTo100(token);
  // Asked once more, so that a cancellation during the glide doesn't still lead to another state.
  if (!token.IsCancelled()) OnPreloadComplete();
}

// One attempt after the other. Players who have signed in before wait for their account; others get
// one as a guest.
Task<> PreloaderState::Login(std::shared_ptr<PreloaderStepProgress> progress, CancelToken token) {
  IDynamicGameData& data = ServiceLocator::DynamicGameData();
  // Without a stored provider id the order is silent, guest, a pause of one second, guest and so
  // on; the first guest attempt follows the silent one at once. With a stored id, each further
  // attempt is silent again, after the configured delay.
  for (bool isGuest = false;;) {
    const std::string name = isGuest ? LoginTypeGuest : LoginNameSilent;
    Brackwenlog::LogDebug(isGuest ? "Attempting logging in as guest" : "Attempting silent login",
                          {LoginLogTag});
    // The wait is set up before the attempt because it clears lastLoginState. Clearing it
    // afterwards could wipe out an answer that came at once.
    const Task<LoginState> answer = WaitUntilLoginStateChange(token);
    isGuest ? data.Login("guest") : data.AttemptSilentLogin();
    if (co_await answer == LoginState::LoggedIn) {
      ProcessLoginSuccess(name);
      break;
    }
    const bool waitsForAccount = !LocalStorage::LastUsedProviderID().empty();
    // At a first start nobody is known yet, and the silent attempt can't come to anything.
    const bool isExpected = !isGuest && !waitsForAccount;
    Brackwenlog::Log(name + " login failed", isExpected ? LogSeverity::Debug : LogSeverity::Error,
                     {LoginLogTag});
    if (waitsForAccount)
      co_await Delay(retryDelay()).CancelledBy(token);
    else if (isGuest)
      co_await Delay(SecondsBetweenGuestLogins).CancelledBy(token);
    isGuest = !waitsForAccount;
  }
  progress->Report(1);
}

Task<LoginState> PreloaderState::WaitUntilLoginStateChange(CancelToken token) {
  // Without this, the Error of the previous attempt would end the new wait immediately.
  lastLoginState = LoginState::Uninitialized;
  const std::function<bool()> isAnswered = [this] {
    // LoggingIn and LoggedOut are no answers, so the wait goes on through them.
    return lastLoginState == LoginState::LoggedIn || lastLoginState == LoginState::Error;
  };
  const Task<> waiting = WaitUntil(isAnswered);
  co_await waiting.CancelledBy(token);
  co_return lastLoginState;
}

// Serves both the pause between login attempts and the one before a restart. Without a config it
// is 10 seconds.
float PreloaderState::retryDelay() const { return config ? config->RetryLoginDelaySeconds : 10; }

void PreloaderState::ProcessLoginSuccess(const std::string& loginName) {
  Brackwenlog::LogDebug(loginName + " login successful", {LoginLogTag});
  const auto user = ServiceLocator::DynamicGameData().UserData();
  if (user->IsNew) AnalyticsManager::LogEvent(NewPlayerAnalyticsEvent());
  // Read before it is overwritten below, to notice a changed account. With no id stored yet, no
  // change is logged.
  const std::string lastKnown = LocalStorage::LastKnownUserID();
  if (!lastKnown.empty() && lastKnown != user->user_id)
    AnalyticsManager::LogEvent(UserIdChangedAnalyticsEvent(lastKnown));
  LocalStorage::SetLastKnownUserID(user->user_id);
}

void PreloaderState::OnPreloadComplete() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto game = data.GameConfig();
  // Either setting is enough to skip. Without a game config, the local one decides alone.
  const bool skipsTutorial = LocalStorage::SkipTutorial() || (game && game->User.SkipTutorial);
  // An unfinished tutorial goes before both menus, and UseStarLevels only decides between those
  // two.
  if (!skipsTutorial && !data.GetTutorialComplete())
    Fsm->TransitionToStateAwaitable(
        Make<GameplayState>(ServiceLocator::GameHostService().GetTutorialGameStartData(), true),
        false);
  else if (data.UseStarLevels())
    Fsm->TransitionToStateAwaitable(Make<MainMenuState>(false, true), false);
  else
    Fsm->TransitionToStateAwaitable(Make<LegacyMenuState>(false), false);
}

}  // namespace client
