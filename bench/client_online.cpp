// Figures of the online services.
#include <benchmark/benchmark.h>

#include "bench/allocations.h"
#include "client/online/backend/comm.h"
#include "client/online/rooms/room_client.h"
#include "engine/device/web_socket.h"
#include "engine/time/engine.h"
#include "protocol/trophy_road.h"

namespace client {
namespace {

// About as much as a player of a few weeks gets.
std::string SignInAnswer() {
  LoginResponse login;
  login.UserData.emplace().user_id = "1f0a9c3e-5b7d-4e21-9a64-c0ffee123456";
  Models::GameConfig& config = login.GameConfig.emplace();
  for (int type = 0; type < 7; ++type) {
    login.UserData->inventory.boosters.push_back({.Type = "Exploder", .Quantity = 10});
    BoosterConfig booster{.Type = "Exploder", .AIConfig = "2673B3387F918A8C"};
    // Ten levels for each of seven types make 70 entries, under the keys "1" to "10".
    for (int level = 1; level <= 10; ++level)
      booster.PowerPerLevel[std::to_string(level)] = {level, 1000, 100, 1};
    config.Boosters.push_back(booster);
  }
  TrophyRoadStateProtocol road;
  // The track is optional and has to exist before milestones are pushed into it.
  road.RewardTrack.emplace();
  for (int i = 0; i < 60; ++i) {
    MilestoneModel milestone;
    milestone.Claimable.emplace(
        Claimable{"milestone", "Road", {std::make_shared<CoinsReward>(100)}});
    road.RewardTrack->Milestones.push_back(milestone);
  }
  // The road goes in as Json within the answer, so reading the answer includes reading that tree.
  login.Modules.emplace()[ModuleType::TrophyRoad] = {
      .Type = ModuleType::TrophyRoad,
      .IsEnabled = true,
      .StateToken = ProtocolDeserializer::ToJson(road)};
  return ProtocolDeserializer::Serialize(login);
}

void ReadASignInAnswer(benchmark::State& state) {
  const std::string text = SignInAnswer();
  for (auto _ : state)
    benchmark::DoNotOptimize(ProtocolDeserializer::Deserialize<LoginResponse>(text));
  // Whole kilobytes, rounded down: 2047 bytes show as 1 KB.
  state.SetLabel(std::to_string(text.size() / 1024) + " KB; goal: 1 ms");
}
BENCHMARK(ReadASignInAnswer)->Unit(benchmark::kMicrosecond);

void AFrameWithARoomConnectionAtRest(benchmark::State& state) {
  Engine engine;
  // An address within the program: the two handlers below answer in place of a server.
  Comm::URI_PROD = Comm::Uri = "inside://bench";
  Http::AnswerInside([](HttpRequest, std::function<void(HttpAnswer)> answer) {
    // Every request gets this same answer. Its token lasts 9999999 ms, about 2.8 hours, well
    // beyond the run.
    answer({200, "OK",
            R"({"UserId": "u", "Secret": "s", "Token": "t", "ExpiresInMilliseconds": 9999999})"});
  });
  // Holds the server's end after the handler has returned, so that the connection stays open.
  // Declared before the client, it also outlives it.
  std::unique_ptr<WebSocket> line;
  WebSocket::AnswerInside([&](const std::string&, std::unique_ptr<WebSocket> end) {
    end->Send({R"({"Kind": 0})"});
    line = std::move(end);
  });
  const auto client = std::make_shared<RoomClient>(RoomClient::Identity{"me", "1", {}});
  client->Connect(Comm::Uri);
  // Connecting takes both the engine's steps and the client's Service(); the timed loop calls only
  // Service().
  while (!client->IsConnected()) {
    Engine::Step(0.01f);
    client->Service();
  }
  const size_t before = allocations;
  for (auto _ : state) client->Service();
  // The sum over all passes, not an average, so that even a single allocation shows.
  state.counters["allocated"] = static_cast<double>(allocations - before);
  state.SetLabel("goal: 5 us, nothing allocated");
}
BENCHMARK(AFrameWithARoomConnectionAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace client

BENCHMARK_MAIN();
