// What the client's core costs while nothing happens, and each time it is used.
#include <benchmark/benchmark.h>

#include "base/log.h"
#include "bench/allocations.h"
#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/theme/load_theme.h"
#include "client/startup/main.h"
#include "engine/data/resources.h"
#include "engine/scene/scenes.h"

namespace client {
namespace {

// Counts what is allocated for each pass.
class Allocations {
 public:
  // Takes the count as it stands, so make this right before the loop: the setup above it then
  // stays out of the figure.
  explicit Allocations(benchmark::State& its) : state(its), before(allocations) {}
  // Reports when the benchmark's scope ends. The library divides by the iterations: 300
  // allocations in 100 passes show as 3.
  ~Allocations() {
    state.counters["allocations"] = benchmark::Counter(static_cast<double>(allocations - before),
                                                       benchmark::Counter::kAvgIterations);
  }

 private:
  benchmark::State& state;
  size_t before;
};

// Callers make an Engine first. The folder has to be set before the theme and the scene are
// loaded, and Main's hook is called by hand once its scene is there.
void StartApp() {
  Resources::SetFolder(BUILT_ASSETS);
  LoadTheme();
  Scenes::Load("Main");
  Main::OnAfterSceneLoad();
}

// From nothing to the first picture's objects.
void Start(benchmark::State& state) {
  for (auto _ : state) {
    Engine engine;
    StartApp();
    for (int i = 0; i < 4; ++i) Engine::Step(0);
  }
}
BENCHMARK(Start)->Unit(benchmark::kMillisecond);

void IdleFrame(benchmark::State& state) {
  Engine engine;
  StartApp();
  // Frames without any time passing let the work of the first ones finish before counting starts.
  for (int i = 0; i < 10; ++i) Engine::Step(0);
  Main& main = *FindInScenes<Main>();
  const Allocations counted(state);
  // Main's own update alone, not a whole step of the engine.
  for (auto _ : state) main.Update();
}
BENCHMARK(IdleFrame);

void Resolve(benchmark::State& state) {
  Engine engine;
  StartApp();
  const Allocations counted(state);
  for (auto _ : state) benchmark::DoNotOptimize(&ServiceLocator::ScreenManagerService());
}
BENCHMARK(Resolve);

struct Listener {
  int Count = 0;
  void OnCoins(int coins) { Count += coins; }
};

void RaiseToTen(benchmark::State& state) {
  Listener listener;
  // The event outlives this function, so each of the ten entries is removed again below; otherwise
  // it would keep a pointer to a listener that is gone.
  for (int i = 0; i < 10; ++i)
    EventBus::UserDataEvents::CoinsUpdated.Add(&listener, &Listener::OnCoins);
  const Allocations counted(state);
  for (auto _ : state) EventBus::UserDataEvents::CoinsUpdated.Raise(1);
  for (int i = 0; i < 10; ++i)
    EventBus::UserDataEvents::CoinsUpdated.Remove(&listener, &Listener::OnCoins);
}
BENCHMARK(RaiseToTen);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
