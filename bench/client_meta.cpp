// The meta game: what a player waits for, and what each frame of the menu takes. Labels name the goals.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/core/events/event_bus.h"
#include "client/meta/meta_services_test.h"
#include "client/meta/modules/modules_service.h"
#include "client/meta/road/trophy_road_screen.h"
#include "client/meta/store/store_screen.h"
#include "client/meta/trophy_road/trophy_road_main_menu_view.h"
#include "engine/data/template.h"
#include "engine/scene/instantiate.h"
#include "engine/time/engine.h"
#include "engine/ui/recycling_list.h"
#include "protocol/protocol_deserializer.h"

namespace client {
namespace {

using benchmark::State;

// Sets up a small world for the meta game: an engine, its services, a canvas, and a trophy road
// that the services also get. Benchmarks instantiate a screen or view under the canvas and drive
// it with Frame(), which steps the engine before it updates the canvases. What is timed differs:
// applying modules to a service, opening a screen, scrolling it, filling a store, or a plain
// frame. Two of them also watch allocations or the bytes held, after a warm-up.
struct World {
  World() {
    canvas.Add<Canvas>();
    road = *Resources::Load<TrophyRoadStateProtocol>("gallery/trophy_road");
    Services.data.Modules = std::make_shared<LegacyModulesData>();
    // A copy, so that road stays as it was loaded for the benchmarks that turn it into Json.
    Services.data.Modules->TrophyRoad = std::make_shared<TrophyRoadStateProtocol>(road);
  }
  void Frame() {
    Engine::Step(1.0f / 60);
    UpdateCanvases();
  }

  // Declared first, so that it is made before the services and the canvas, and destroyed after
  // them.
  Engine Running;
  MetaServices Services;
  UiObject& canvas = UiObject::New("canvas");
  TrophyRoadStateProtocol road;
};

void ModulesOfASignIn(State& state) {
  World world;
  ModulesProtocol modules;
  // Takes the type once and uses it both as the key and within the entry, so the two can't differ.
  const auto add = [&](ModuleType type, base::Json content) {
    modules.Add(type, {type, true, base::Json::Object({}), std::move(content)});
  };
  add(ModuleType::TrophyRoad, protocol::ProtocolDeserializer::ToJson(world.road));
  add(ModuleType::RateUs, base::Json::Parse(R"({"Show": false})"));
  add(ModuleType::Inbox, base::Json::Parse(R"({"Messages": [{"Id": "a", "Text": "Hello!"}]})"));
  add(ModuleType::InviteFriend, base::Json::Parse(R"({"ReferrerCode": "x", "Claimables": []})"));
  ModulesService service;
  for (auto _ : state) service.UpdateFromProtocol(modules);
  state.SetLabel("goal: 1 ms");
}
BENCHMARK(ModulesOfASignIn)->Unit(benchmark::kMicrosecond);

void OpeningTheRoad(State& state) {
  World world;
  // Loaded ahead of the loop: a pass times the instantiation and the first frame, not the reading
  // of the template.
  const auto screen = Resources::Load<TrophyRoadScreen>("ui/screens/trophy_road");
  for (auto _ : state) {
    auto& road = Instantiate(*screen, &world.canvas);
    world.Frame();
    state.PauseTiming();
    road.Object().DestroyNow();
    state.ResumeTiming();
  }
  state.SetLabel("goal: 3 ms");
}
BENCHMARK(OpeningTheRoad)->Unit(benchmark::kMillisecond);

// As fast as a finger can: three milestones in each frame.
void FlingingAlongTheRoad(State& state) {
  World world;
  auto& road =
      Instantiate(*Resources::Load<TrophyRoadScreen>("ui/screens/trophy_road"), &world.canvas);
  world.Frame();
  auto& list = *road.Object().FindInChildren<RecyclingList>();
  // The position before any scrolling, from which the way is subtracted.
  const float top = list.ScrollPosition();
  float way = 0;
  const auto fling = [&] {
    // The way grows by 840 until it is beyond top - 1000, then starts again at 0. With a top of
    // 3000 it goes 840, 1680, 2520, 0, so the positions are 2160, 1320, 480 and 3000. The largest
    // way is at most top - 160, which keeps the position above the list's end.
    list.SetScrollPosition(top - (way = way > top - 1000 ? 0 : way + 840));
    world.Frame();
  };
  const auto heldAtTheTop = [&] {  // with the same pictures each time
    // Flings at least once, and stops as the way returns to 0, so that figures are compared at the
    // same position wherever the timed loop stopped.
    do fling();
    while (way > 0);
    return static_cast<double>(bytesHeld);
  };
  for (int i = 0; i < 30; ++i) heldAtTheTop();  // until all of them have come
  const double held = heldAtTheTop();
  for (auto _ : state) fling();
  state.counters["bytes more"] = heldAtTheTop() - held;
  state.SetLabel("goal: 1 ms a frame, memory steady");
}
BENCHMARK(FlingingAlongTheRoad)->Unit(benchmark::kMicrosecond);

void StoreOfTwelve(State& state) {
  World world;
  StoreData offers{{{"Coins", {}, {}, 0}}};
  for (int i = 0; i < 12; ++i) {
    StoreItem item;
    item.Id = item.Price = "$" + std::to_string(i);
    // Three items to a row: 0 to 2 are in row 0, and 11 is in row 3.
    item.Row = i / 3;
    item.AspectRatio = 0.8f;
    item.Reward.Rewards = {std::make_shared<CoinsReward>(100)};
    offers.Shops[0].Items.push_back(std::move(item));
  }
  auto& store = Instantiate(*Resources::Load<StoreScreen>("ui/store/page"), &world.canvas);
  world.Frame();
  for (auto _ : state) {
    store.SetItems(offers);
    // Only SetItems is timed. Hiding and showing the page and drawing up its frame happen between
    // the passes.
    state.PauseTiming();
    store.Object().SetActive(false);
    store.Object().SetActive(true);
    world.Frame();
    state.ResumeTiming();
  }
  state.SetLabel("goal: 5 ms");
}
BENCHMARK(StoreOfTwelve)->Unit(benchmark::kMillisecond);

void MenuAtRest(State& state) {
  World world;
  base::JsonReader reader;
  const auto tree =
      engine::ReadTemplate(reader, *reader.Parse(R"({"rect": {"size": [1000, 250]}, "components":
          [{"class": "TrophyRoadMainMenuView", "leagueProgressViewContainer": "."}]})",
                                                 "bench"));
  ModulesService service;
  ModulesProtocol modules;
  modules.Add(
      ModuleType::TrophyRoad,
      {ModuleType::TrophyRoad, true, {}, protocol::ProtocolDeserializer::ToJson(world.road)});
  // The service has its modules before the menu is announced below, first as created, then as
  // shown.
  service.UpdateFromProtocol(modules);
  auto& menu = *Instantiate(*tree, &world.canvas).Find<TrophyRoadMainMenuView>();
  EventBus::LegacyEvents::LegacyMenuViewCreated.Raise(menu);
  EventBus::LegacyEvents::LegacyMenuViewShown.Raise();
  // Five seconds at 60 frames a second, so that what moves when the menu appears has come to rest
  // before allocations are counted.
  for (int i = 0; i < 300; ++i) world.Frame();
  const std::size_t before = allocations;
  for (auto _ : state) world.Frame();
  state.counters["allocations a frame"] = benchmark::Counter(
      static_cast<double>(allocations - before), benchmark::Counter::kAvgIterations);
  state.SetLabel("goal: 0.5 ms, 0 allocations");
}
BENCHMARK(MenuAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
