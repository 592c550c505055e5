/*
 * Starts the whole app from its built assets and steps it frame by frame. The fixture loads the
 * scene, lets Main start and then listens for errors, so most cases end by comparing that list
 * with an empty one. Restarts get the most attention: from inside a service's step, from a
 * deferred call, after a failure, and many in a row. The last case does without the fixture to see
 * the app refuse to start.
 */
#include "client/core/main/main.h"

#include <gtest/gtest.h>

#include "client/core/builder/glimmora_services_config.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/main/i_app_services.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/flow/preloader_state.h"
#include "client/online/user_data.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/scene/scenes.h"
#include "engine/ui/pointer_events.h"

namespace client {
namespace {

// Gives the restarting service an interface of its own to be registered under.
class ITestService : public IService {};

// Restarts the app from its own step.
class RestartingService : public ITestService, public IUpdateListener {
 public:
  void Activate() override {}
  void Update() override { ServiceLocator::AppServices().RestartApp(); }
};

class MainTest : public testing::Test, public ILogger {
 protected:
  MainTest() {
    Resources::SetFolder(BUILT_ASSETS);
    LocalStorage::Clear();
    LoadTheme();
    Scenes::Load("Main");
    Main::OnAfterSceneLoad();
    // Added last, so the list holds what is logged after the start, not during it.
    Brackwenlog::AddLogger(*this, LogSeverity::Error);
  }
  ~MainTest() override {
    // The log is static and outlives the test, which is itself one of its sinks.
    Brackwenlog::Init();
    Resources::SetFolder("assets");
  }
  void Log(const std::string& message, LogSeverity, const LogTags&) override {
    errors.push_back(message);
  }
  void step(int frames) {
    for (int i = 0; i < frames; ++i) engine.Step(1 / 60.0f);
  }

  // A member, so that it exists before the constructor's body loads the scene.
  Engine engine;
  std::vector<std::string> errors;
};

TEST_F(MainTest, StartsWithItsFirstPicture) {
  EXPECT_TRUE(LocalStorage::AppInstalled());
  EXPECT_TRUE(PointerEvents::AreOn());
  step(5);
  EXPECT_TRUE(FindInScenes<AppPreloaderView>());
  EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(MainTest, RestartsFromAnywhereAndLeavesNothingBehind) {
  step(5);
  // Measured after a normal start. One object or sink left behind by each restart would make the
  // later count about a hundred higher.
  const size_t objects = TopmostObjects().size();
  const size_t sinks = Brackwenlog::Loggers.size();
  for (int i = 0; i < 100; ++i) {
    if (i % 2) {  // a service's step
      ServiceLocator::ServicesController->Register<ITestService>(Make<RestartingService>());
    } else {  // a call from outside
      Engine::CallLater([] { ServiceLocator::AppServices().RestartApp(); });
    }
    // With i = 5 a service is registered but no frame runs, then i = 6 adds a deferred call, so
    // two restarts are waiting when the next frame begins.
    step(i % 5);  // from none on, so that some restarts fall into the entrance of the first state
  }
  step(5);
  EXPECT_EQ(TopmostObjects().size(), objects);
  EXPECT_EQ(Brackwenlog::Loggers.size(), sinks);
  EXPECT_TRUE(FindInScenes<AppPreloaderView>());
  EXPECT_TRUE(PointerEvents::AreOn());
  EXPECT_EQ(errors, std::vector<std::string>());
}

TEST_F(MainTest, AFailedRestartStepsNothingAndCanBeRepeated) {
  step(1);
  // A reference into the loaded settings themselves, so the restart meets the changed value until
  // it is put back below.
  auto& kind =
      Resources::Load<GlimmoraServicesConfig>("settings/services")->CameraRig.Implementation;
  const auto normal = kind;
  kind = static_cast<CameraRigFactory::ImplementationType>(1);
  Main& main = *FindInScenes<Main>();
  try {
    main.RestartApp();
    ADD_FAILURE() << "there is no such camera rig";
  } catch (const base::Error& error) {
    EXPECT_EQ(error.Kind, base::ErrorKind::ArgumentOutOfRange);
    EXPECT_EQ(error.Parameter, "implementationType");
  }
  // Frames still run after the failure, but no half-started state may show its view.
  step(3);
  EXPECT_FALSE(FindInScenes<AppPreloaderView>());
  kind = normal;
  // The same Main is used again: the exception must leave it able to restart.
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

TEST_F(MainTest, AppliesTheStoredVolumes) {
  const auto mixer = Resources::Load<Mixer>("settings/mixer");
  EXPECT_EQ(mixer->Get("MusicVolume"), 0);
  Preferences::SetFloat("MusicVolume", 0.5f);
  Preferences::SetFloat("SfxVolume", 0);
  // The stored volumes reach the mixer through the restart; setting the preferences alone isn't
  // what is tested.
  ServiceLocator::AppServices().RestartApp();
  // The value is in decibels: 30 * log10(0.5) is -9.03. Zero has no logarithm and gets the floor
  // of -80.
  EXPECT_NEAR(*mixer->Get("MusicVolume"), -9.03, 0.01);
  EXPECT_EQ(mixer->Get("SfxVolume"), -80);
}

TEST_F(MainTest, KnowsWhenAnotherVersionIsNeeded) {
  const IAppServices& services = ServiceLocator::AppServices();
  UserData user;
  // No user yet counts as no update needed, just like a user without a link.
  EXPECT_FALSE(services.IsForceUpdateRequired(nullptr));
  EXPECT_FALSE(services.IsForceUpdateRequired(&user));
  user.ForcedUpdateLink = "https://example.org";
  EXPECT_TRUE(services.IsForceUpdateRequired(&user));
}

TEST(MainWithoutSettings, DoesntStart) {
  Engine engine;
  // Without the fixture nothing points to the built assets or loads the main scene. The locator is
  // emptied too, so that services of an earlier test can't answer below.
  ServiceLocator::Initialize(nullptr);
  SceneObject::New("Something");
  Main::OnAfterSceneLoad();
  engine.Step(0);
  EXPECT_FALSE(FindInScenes<Main>(Include::All));
  EXPECT_THROW(ServiceLocator::AppServices(), base::Error);
  EXPECT_EQ(Brackwenlog::Loggers.size(), 1u);
  Brackwenlog::Init();
}

}  // namespace
}  // namespace client
