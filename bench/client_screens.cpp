// The screens that open without a record of their own. The label names the goal.
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "bench/allocations.h"
#include "client/core/analytics/analytics_manager.h"
#include "client/core/audio/sfx_service.h"
#include "client/core/services/test_services.h"
#include "client/online/game_data/test_game_data.h"
#include "client/presentation/camera_rig.h"
#include "client/presentation/screen_manager.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/data/resources.h"
#include "engine/scene/type.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"

namespace client {
namespace {

// Opens each screen of this list through the ScreenManager and times it until the canvases are
// updated; a further benchmark opens and closes the whole list many times and compares the memory
// held. One Screens object, made in main once the resource folder is set, holds the engine, the
// services and the manager for all of them. Each ShowScreen is followed by Close(), so that the
// next pass opens the screen anew. A type added here is taken up by both benchmarks.
constexpr ScreenType Plain[] = {ScreenType::Settings,        ScreenType::Dialog,
                                ScreenType::OutOfFocusCover, ScreenType::Error,
                                ScreenType::Spinner,         ScreenType::DeleteAccountDialog,
                                ScreenType::Rewards};

struct Screens {
  Screens() {
    LoadTheme();
    Config = Resources::Load<ScreenManagerConfig>("settings/screen_manager");
    // A composite without loggers: there is an instance to log to, but events go nowhere.
    AnalyticsManager::Instance = std::make_unique<CompositeAnalyticsLogger>(
        std::vector<std::unique_ptr<IAnalyticsEventLogger>>());
    Services.Add<IDynamicGameData, TestGameData>();
    Services.Add<ICameraRig, CameraRig>(*Resources::Load<CameraRigConfig>("settings/camera_rig"));
    Services.Add<ISfxService, SfxService>(
        *Resources::Load<SfxServiceConfig>("settings/sfx_service"),
        *Resources::Load<BubbleSet>("settings/bubble_set"));
    // Added last, when the game data, the camera and the sounds are already registered.
    Manager = &Services.Add<IScreenManager, ScreenManager>(*Config);
  }
  ~Screens() { AnalyticsManager::Instance = nullptr; }

  void Close(ScreenType type) {
    Manager->HideScreen(type);
    // Hiding may take time, so three steps of a second each pass before the screen counts as
    // closed.
    for (int i = 0; i < 3; ++i) Engine::Step(1);
  }

  Engine Running;
  // Declared before the services, so that the configuration is still there when the manager made
  // from it is destroyed.
  Asset<ScreenManagerConfig> Config;
  TestServices Services;
  // Points at the object that Services holds; nothing is to be deleted here.
  ScreenManager* Manager;
};

// Until it could be drawn.
void Show(benchmark::State& state, Screens& screens, ScreenType type) {
  for (auto _ : state) {
    screens.Manager->ShowScreen(type);
    UpdateCanvases();
    // Closing is left out of the figure, with the seconds it lets pass.
    state.PauseTiming();
    screens.Close(type);
    state.ResumeTiming();
  }
  state.SetLabel("goal: 3 ms");
}

// All of them a hundred times: what they leave behind after the first time.
void OpenAndClose(benchmark::State& state, Screens& screens) {
  const auto once = [&] {
    for (const ScreenType type : Plain) {
      screens.Manager->ShowScreen(type);
      screens.Close(type);
    }
    return static_cast<double>(bytesHeld);
  };
  std::this_thread::sleep_for(std::chrono::seconds(1));  // pictures are read beside the program
  for (auto _ : state) {
    // One round over the whole list comes first, and 99 more follow. The difference is what those
    // 99 added together, not a figure for each.
    const double first = once();
    double last = 0;
    for (int i = 1; i < 100; ++i) last = once();
    state.counters["bytes kept"] = last - first;
  }
  state.SetLabel("goal: none kept");
}

}  // namespace
}  // namespace client

int main(int count, char** arguments) {
  using namespace client;
  Resources::SetFolder(BUILT_ASSETS);
  Screens screens;
  for (const ScreenType type : Plain)
    benchmark::RegisterBenchmark(("Show/" + base::NameOf(type)).c_str(), Show, std::ref(screens),
                                 type)
        ->Unit(benchmark::kMillisecond);
  benchmark::RegisterBenchmark("OpenAndClose", OpenAndClose, std::ref(screens))
      ->Unit(benchmark::kMillisecond)
      ->Iterations(1);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
