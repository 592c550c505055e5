// What the server costs: with files on disk, real content and real matches.
#include <benchmark/benchmark.h>

#include "protocol/account_calls.h"
#include "server/accounts/database.h"
#include "server/server_test_support.h"

namespace server {
namespace {

void Start(benchmark::State& state) {
  const base::TestFolder folder;
  { TestServer first(true, false, folder / "accounts.db"); }
  for (auto _ : state) TestServer server(true, false, folder / "accounts.db");
  state.SetLabel("goal: 20 ms");
}
BENCHMARK(Start)->Unit(benchmark::kMillisecond);

void SignIn(benchmark::State& state) {
  const base::TestFolder folder;
  TestServer server(true, true, folder / "accounts.db");
  TestPlayer mila(server);
  mila.Post("debug/add-trophies", R"({"Amount": 3000})");
  size_t size = 0;
  for (auto _ : state) size = mila.Get("user/sign-in").Body.size();
  state.counters["Bytes"] = double(size);
  state.SetLabel("goal: 1 ms, 40 KB");
}
BENCHMARK(SignIn)->Unit(benchmark::kMicrosecond);

// Each call brings the player's place up to date. The last places are the furthest ones.
void AmongMany(benchmark::State& state, const char* path, int32_t trophies,
               int32_t differentScores = 3000) {
  const base::TestFolder folder;
  { TestServer first(false, true, folder / "accounts.db"); }
  {
    Database database(folder / "accounts.db");
    Database::Transaction all(database);
    for (int i = 0; i < 100'000; ++i)
      for (const int32_t season : {Database::AllTime, 100})
        database.PutScore(
            season, {"player" + std::to_string(i), "Mila", "", i * 7919 % differentScores + 1, 0});
    all.Commit();
  }
  TestServer server(false, true, folder / "accounts.db");
  TestPlayer mila(server);
  mila.Post("debug/add-trophies", R"({"Amount": )" + std::to_string(trophies) + "}");
  for (auto _ : state) mila.Get(path);
  state.SetLabel("100 000 players in the season; goal: 500 us");
}
BENCHMARK_CAPTURE(AmongMany, SignIn, "user/sign-in", 1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AmongMany, Board, "get-leaderboard", 1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AmongMany, BoardAtNoTrophies, "get-leaderboard", 0)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AmongMany, RankedBoard, "get-leaderboard", 1200)->Unit(benchmark::kMicrosecond);
// As in a season's first days.
BENCHMARK_CAPTURE(AmongMany, StoreAmongEquals, "get-store", 1, 1)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(AmongMany, BoardAmongEquals, "get-leaderboard", 1, 1)
    ->Unit(benchmark::kMicrosecond);

// An hour ago somebody asked for a token again and again. Everybody waits for the longest call.
void AfterManyTokens(benchmark::State& state) {
  const base::TestFolder folder;
  TestServer server(false, false, folder / "accounts.db");
  TestPlayer mila(server);
  {
    Database database(folder / "accounts.db");
    Database::Transaction all(database);
    for (int i = 0; i < 300'000; ++i)
      database.AddSession(HashOf(std::to_string(i)), "user" + std::to_string(i / 10), 1);
    all.Commit();
  }
  double longest = 0;
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    server.Now += 1000;
    mila.RenewToken();
    const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
    longest = std::max(longest, time.count());
  }
  state.counters["LongestInMilliseconds"] = longest * 1000;
  state.SetLabel("300 000 sessions have ended; goal: 100 ms for the longest");
}
BENCHMARK(AfterManyTokens)->Iterations(100)->Unit(benchmark::kMillisecond);

void ChangeAnAccount(benchmark::State& state) {
  const base::TestFolder folder;
  TestServer server(true, true, folder / "accounts.db");
  TestPlayer mila(server);
  mila.Get("debug/set-coins?coins=2000000000");
  for (auto _ : state) mila.Get("user/purchase-booster?type=Exploder");
  state.SetLabel("goal: 500 us");
}
BENCHMARK(ChangeAnAccount)->Unit(benchmark::kMicrosecond);

void Leaderboard(benchmark::State& state) {
  const base::TestFolder folder;
  TestServer server(true, true, folder / "accounts.db");
  TestPlayer mila(server);
  for (auto _ : state) mila.Get("get-leaderboard");
}
BENCHMARK(Leaderboard)->Unit(benchmark::kMicrosecond);

// All that the rooms do for a second of a match: relay, judge and messages.
void SecondsOfAMatch(benchmark::State& state) {
  const bool isAlone = state.range(0) == 1;
  double seconds = 0, ofServer = 0;
  for (auto _ : state) {
    TestServer server(isAlone);
    TestPlayer mila(server), noah(server);
    mila.Connect();
    mila.Join("C0 BETWEEN 900 AND 1100 AND C2 = 0;", isAlone);
    if (!isAlone) {
      noah.Connect();
      noah.Join("C0 BETWEEN 900 AND 1100 AND C2 = 0;", false);
    }
    mila.SetStart("score");
    const simulation::MatchSetup setup = SetUpTestMatch("score", mila.Room, isAlone ? "easy" : "");
    TestDevice first(server, mila, setup, isAlone ? std::vector{0, 1} : std::vector{0});
    std::optional<TestDevice> second;
    if (!isAlone) second.emplace(server, noah, setup, std::vector{1});
    for (int step = 0; step < 30'000 && !first.IsOver(); ++step, seconds += 1.0 / 60) {
      first.Step();
      if (second) second->Step();
      const auto start = std::chrono::steady_clock::now();
      server.Update(1.0 / 60);
      ofServer += std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
    }
  }
  state.SetLabel(isAlone ? "against a bot; goal: 20 ms a match"
                         : "between two people; goal: 300 on one core");
  state.counters["MatchesOnOneCore"] = seconds / ofServer;
  state.counters["MillisecondsAMatch"] = ofServer * 1000 / double(state.iterations());
}
BENCHMARK(SecondsOfAMatch)->Arg(1)->Arg(2)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace server

BENCHMARK_MAIN();
