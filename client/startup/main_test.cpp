/*
 * Runs the whole client in a test engine, with the built assets and fake game data, and steps it
 * frame by frame. The fixture starts the app and is itself a logger, so a test can compare the
 * errors logged since then with what it expects. The restart tests use a service, a state and a
 * button that restart the app from within, and compare counts of objects, loggers and handlers to
 * see that nothing is left over.
 */
#include "client/startup/main.h"

#include <gtest/gtest.h>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/services/services_container.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/start/preloader_state.h"
#include "client/names.h"
#include "client/presentation/theme/load_theme.h"
#include "client/startup/glimmora_services_config.h"
#include "client/startup/i_app_services.h"
#include "engine/device/screen.h"
#include "engine/draw/image.h"
#include "engine/scene/scenes.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer_events.h"
#include "protocol/user_data.h"

namespace client {
namespace {

// How many handlers an event has, those of owners that have ended too: something that only this
// test wants to know.
template <class E, auto Handlers>
struct Reveal {
  // An explicit instantiation may name private members. This friend is defined by one and so can
  // read the handlers without any change to the event's class.
  friend size_t HandlersOf(const E& event) { return (event.*Handlers).Peek().size(); }
};
// Declares HandlersOf so that calls can find it, then instantiates the template that defines it.
// An event type may be listed only once, or the function would be defined twice.
#define REVEAL(E)                    \
  size_t HandlersOf(const E& event); \
  template struct Reveal<E, &E::handlers>;
REVEAL(Event<>)
REVEAL(Event<bool>)
REVEAL(EventBus::LoginEvent)
REVEAL(EventBus::StringEvent)
REVEAL(EventBus::UserDataEvent)
REVEAL(EventBus::UserProgressEvent)
#undef REVEAL

size_t Count(const SceneObject& object) {
  // One for the object itself: with two childless children the result is 3.
  size_t count = 1;
  for (const SceneObject* child : object.Children()) count += Count(*child);
  return count;
}

// What has to be the same after each restart: objects, sinks and handlers.
std::array<size_t, 3> WhatIsThere() {
  size_t objects = 0;
  for (const SceneObject* object : TopmostObjects()) objects += Count(*object);
  // Adds up the handlers of all events passed to it, so the third number is one sum.
  const auto handlers = [](const auto&... events) { return (HandlersOf(events) + ...); };
  using Bus = EventBus;
  return {objects, Brackwenlog::Loggers.size(),
          handlers(Engine::FocusChanged, Engine::PauseChanged, Engine::Quitting,
                   Engine::MemoryIsLow, Bus::LoginStateChange, Bus::ShowPreloaderError,
                   Bus::OnGameSceneReady, Bus::FinalizeTransition,
                   Bus::CommRequestCompletedSuccessfully, Bus::UserDataUpdated, Bus::ModulesUpdated,
                   Bus::Matchmaking::MatchReady, Bus::Matchmaking::MatchDisconnected)};
}

class ITestService : public IService {};

// Restarts the app from its own step.
class RestartingService : public ITestService, public IUpdateListener {
 public:
  void Activate() override {}
  void Update() override { ServiceLocator::AppServices().RestartApp(); }
};

// A state with a button that restarts the app, and the state with it. It takes its time to come.
class RestartingState : public AsyncState {
 public:
  static constexpr int FramesToCome = 4;

  Task<> DuringTransitionIn(CancelToken token) override {
    UiObject& screen = UiObject::New("screen");
    // High, so that the button lies above the app's own canvases and gets the click.
    screen.Add<Canvas>().SortingOrder = 1000;
    // Kept before the first wait, so that Dispose can destroy the screen even if the transition is
    // cut short.
    canvas = screen;
    UiObject& button = UiObject::New("restart", &screen);
    button.SetSizeDelta({200, 200});
    button.Add<Image>();
    button.Add<Button>().Clicked.Add([] { ServiceLocator::AppServices().RestartApp(); });
    for (int i = 0; i < FramesToCome; ++i) co_await NextFrame().CancelledBy(token);
  }
  void Dispose() override {
    // Empty if the state ends before its transition has begun.
    if (canvas) canvas->Destroy();
  }

 private:
  Ref<SceneObject> canvas;
};

// Keeps the names of events, and the screen that they tell of.
struct Keeper : IAnalyticsEventLogger {
  // Static, so the tests can read the names without access to the logger, which AnalyticsManager
  // owns.
  static inline std::vector<std::string> Events;
  void LogEvent(const AnalyticsEvent& event) override {
    const auto* screen = event.CustomParameters.Find("ScreenType");
    // Gives "APP_PAUSE None" for an event with a ScreenType of None, and the bare name for one
    // without.
    Events.push_back(event.EventName + (screen ? " " + ToText(*screen).value() : ""));
  }
  void SetUserProperties(const AnalyticsParameters&) override {}
};

class MainTest : public testing::Test, public ILogger {
 protected:
  MainTest() {
    Resources::SetFolder(BUILT_ASSETS);
    // Empty storage makes each test a first start after installation.
    LocalStorage::Clear();
    LoadTheme();
    // Nobody answers here.
    Resources::Load<GlimmoraServicesConfig>("settings/services")->DynamicData =
        DynamicGameDataFactory::ImplementationType::Fake;
    Scenes::Load("Main");
    Main::OnAfterSceneLoad();
    // Comes after the start, which sets up the log anew. Errors from the start itself aren't
    // collected.
    Brackwenlog::AddLogger(*this, LogSeverity::Error);
  }
  ~MainTest() override {
    // Takes this object out of the log before it ends.
    Brackwenlog::Init();
    Resources::SetFolder("assets");
  }
  void Log(const std::string& message, LogSeverity, const LogTags&) override {
    errors.push_back(message);
  }
  void step(int frames) {
    for (int i = 0; i < frames; ++i) engine.Step(1 / 60.0f);
  }

  // Members are constructed before the constructor's body runs, so the engine is there when the
  // scene is loaded.
  Engine engine;
  std::vector<std::string> errors;
};

TEST_F(MainTest, StartsWithItsFirstPicture) {
  // True without a step, because the start itself calls Initialize.
  EXPECT_TRUE(LocalStorage::AppInstalled());
  EXPECT_TRUE(PointerEvents::AreOn());
  step(5);
  EXPECT_TRUE(FindInScenes<AppPreloaderView>());
  EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(MainTest, ReportsItsComingsAndGoings) {
  AnalyticsManager::Instance = std::make_unique<Keeper>();
  // Empties the list as it reads it, so each check sees only what has come since the one before.
  const auto reported = [] { return std::exchange(Keeper::Events, {}); };
  using Events = std::vector<std::string>;
  // The first step brings OnStarted and with it the session. The installation was reported in the
  // fixture's constructor, before there was a Keeper.
  step(1);
  EXPECT_EQ(reported(), Events{"SESSION_START"});
  Engine::FocusChanged.Raise(false);
  Engine::PauseChanged.Raise(true);
  Engine::PauseChanged.Raise(false);
  Engine::FocusChanged.Raise(true);
  Engine::MemoryIsLow.Raise();
  EXPECT_EQ(reported(), (Events{"APP_LOST_FOCUS_EVENT_TAG", "APP_PAUSE None", "APP_UNPAUSE None",
                                "APP_GAINED_FOCUS_EVENT_TAG", "MEMORY_WARNING"}));

  ServiceLocator::AppServices().RestartApp();
  step(5);
  EXPECT_EQ(reported(), (Events{"APP_LOAD_START", "APP_LOAD_END"})) << "the session goes on";
  // Without the stored flag the next Initialize reports an installation again, at once and without
  // a step.
  LocalStorage::Clear();
  ServiceLocator::AppServices().RestartApp();
  EXPECT_EQ(reported(), Events{"APP_INSTALLED"});
  Engine::Quitting.Raise();
  EXPECT_EQ(reported(), Events{"SESSION_END None"});
  AnalyticsManager::Instance = nullptr;
}

TEST_F(MainTest, RestartsFromAnywhereAndLeavesNothingBehind) {
  step(5);
  // Taken five frames after the start, just as each round ends five frames after its last restart,
  // so both find the preloader equally far.
  const auto before = WhatIsThere();
  // The remainder by 3 picks where the restart comes from, the one by 2 whether a second follows.
  // Round 4 is a click and no more. Round 5 interrupts the transition after 5 % 4 = 1 frame, then
  // steps 5 % 3 = 2 frames and restarts again.
  for (int i = 0; i < 102; ++i) {
    // The Ref becomes empty when the machine is freed, which shows below that the restart took
    // place.
    const Ref<AppFSM> machine = FindInScenes<Main>()->Fsm();
    if (i % 3 == 0) {  // a service's step
      ServiceLocator::ServicesController->Register<ITestService>(Make<RestartingService>());
      step(1);
    } else {
      machine->TransitionToStateAwaitable(Make<RestartingState>(), i % 2 == 0);
      if (i % 3 == 1) {  // a click
        // One frame more than the transition takes, so the state has fully come before the click.
        step(RestartingState::FramesToCome + 1);
        Input::MoveMouse(Screen::Size() / 2);
        Input::PressMouse();
        step(1);
        Input::ReleaseMouse();
        step(1);
      } else {  // in the middle of the transition
        // Rounds 2, 5, 8 and 11 step 2, 1, 0 and 3 frames, so the transition is cut at each of its
        // four frames.
        step(i % RestartingState::FramesToCome);
        ServiceLocator::AppServices().RestartApp();
      }
    }
    ASSERT_FALSE(machine) << "it wasn't restarted, in round " << i;
    if (i % 2) {  // once more, while the first state is still on its way
      step(i % 3);
      ServiceLocator::AppServices().RestartApp();
    }
    step(5);
    ASSERT_EQ(WhatIsThere(), before) << "after round " << i;
  }
  EXPECT_TRUE(FindInScenes<AppPreloaderView>());
  EXPECT_TRUE(PointerEvents::AreOn());
  EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(MainTest, AStartThatFailsIsRepeated) {
  const Ref<AppFSM> machine = FindInScenes<Main>()->Fsm();
  while (!FindInScenes<AppPreloaderView>()) step(1);
  FindInScenes<AppPreloaderView>()->SetEnabled(false);  // it refuses to show how far all is
  // 60 steps of 1/60 make a second. The loop waits up to 30 of them and ends as soon as the app
  // has restarted itself.
  for (int seconds = 0; seconds < 30 && machine; ++seconds) step(60);
  EXPECT_FALSE(machine);
  // The new preloader has its view switched on, so within a second it is done and its view gone.
  step(60);
  EXPECT_FALSE(FindInScenes<AppPreloaderView>()) << "the second start doesn't end";
}

TEST_F(MainTest, AFailedRestartStepsNothingAndCanBeRepeated) {
  step(1);
  // A reference into the same asset that the app reads, so a change takes effect at the next
  // restart.
  auto& kind =
      Resources::Load<GlimmoraServicesConfig>("settings/services")->CameraRig.Implementation;
  const auto normal = kind;
  // No camera rig has this kind, so Build throws when some services are already made.
  kind = static_cast<CameraRigFactory::ImplementationType>(1);
  Main& main = *FindInScenes<Main>();
  try {
    main.RestartApp();
    ADD_FAILURE() << "there is no such camera rig";
  } catch (const base::Error& error) {
    EXPECT_EQ(error.Kind, base::ErrorKind::ArgumentOutOfRange);
    EXPECT_EQ(error.Parameter, "implementationType");
  }
  // The component is still switched off, so these frames step neither services nor states.
  step(3);
  EXPECT_FALSE(FindInScenes<AppPreloaderView>());
  kind = normal;
  main.RestartApp();
  step(5);
  EXPECT_TRUE(FindInScenes<AppPreloaderView>());
  EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(MainTest, AnUnknownFirstStateMeansThePreloader) {
  const auto state = Main::GetInitialState(static_cast<InitialAppStateOptions>(5));
  EXPECT_TRUE(dynamic_cast<PreloaderState*>(state.get()));
  EXPECT_EQ(errors,
            std::vector<std::string>{"Unknown initial app state: 5 - falling back to Preloader."});
}

TEST_F(MainTest, SoundsAreAsLoudAsThePlayerWantsThem) {
  const auto mixer = Resources::Load<Mixer>("settings/mixer");
  EXPECT_EQ(mixer->Get("MusicVolume"), 0);
  step(1);
  Preferences::SetFloat("MusicVolume", 0.5f);
  Preferences::SetFloat("SfxVolume", 0);
  ServiceLocator::AppServices().RestartApp();
  // Half the volume is 30 * log10(0.5) = -9.03 decibels, and as a gain 10^(-9.03 / 20) = 0.354,
  // which the playing theme shows below.
  EXPECT_NEAR(*mixer->Get("MusicVolume"), -9.03, 0.01);
  EXPECT_EQ(mixer->Get("SfxVolume"), -80);

  step(5);
  const SoundSource& theme = *FindInScenes<SoundSource>();
  ASSERT_TRUE(theme.IsPlaying());
  EXPECT_NEAR(theme.Group->Gain(), 0.354f, 0.001f);
  ISfxService& sounds = ServiceLocator::SfxService();
  const SoundSource* click = sounds.Play(sounds.SfxData().Common.UIClick);
  ASSERT_TRUE(click);
  // Exactly 0, although -80 decibels would come to 0.0001: the lowest level counts as silence.
  EXPECT_EQ(click->Group->Gain(), 0);
}

TEST_F(MainTest, KnowsWhenAnotherVersionIsNeeded) {
  const IAppServices& services = ServiceLocator::AppServices();
  // Neither null nor user data without a link calls for an update. A link does.
  UserData user;
  EXPECT_FALSE(services.IsForceUpdateRequired(nullptr));
  EXPECT_FALSE(services.IsForceUpdateRequired(&user));
  user.ForcedUpdateLink = "https://example.org";
  EXPECT_TRUE(services.IsForceUpdateRequired(&user));
}

TEST(MainWithoutSettings, DoesntStart) {
  Engine engine;
  // Nothing from an earlier test may answer in the locator, or the throw expected below wouldn't
  // come.
  ServiceLocator::Initialize(nullptr);
  // The scene isn't empty, but nothing in it has an AppStartupConfig.
  SceneObject::New("Something");
  Main::OnAfterSceneLoad();
  engine.Step(0);
  // Looks among disabled components too, since a Main switches itself off when it is created and
  // could be missed otherwise.
  EXPECT_FALSE(FindInScenes<Main>(Include::All));
  EXPECT_THROW(ServiceLocator::AppServices(), base::Error);
  // The log is set up before the search for the settings, so its one logger is there even though
  // the app isn't.
  EXPECT_EQ(Brackwenlog::Loggers.size(), 1u);
  Brackwenlog::Init();
}

}  // namespace
}  // namespace client
