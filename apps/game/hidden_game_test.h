// The whole game on a device without a window, for tests: time runs as fast as it can. The server is the
// test's own, so it can be stopped and started again; its accounts stay.
//
//   HiddenGame game(folder, {});
//   game.Open();
//   game.Step();              // a frame
//   game.Close();             // as players do it at any moment; Open() goes on from there
#pragma once

#include <memory>
#include <string>

#include "apps/game/changed_assets_test.h"
#include "apps/game/inside_lines.h"
#include "apps/game/inside_server.h"
#include "apps/game/start_game.h"
#include "base/test_folder.h"
#include "client/core/logging/brackwenlog.h"
#include "client/match/match_views.h"
#include "client/online/identity/hosted_authentication.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "engine/math/random.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "protocol/login_response.h"

namespace game {

// Secrets that are the same in each run: it can be repeated.
inline server::Chance SameChance() {
  return [state = std::make_shared<uint64_t>(1)](std::span<std::byte> bytes) {
    for (std::byte& byte : bytes) {
      *state = *state * 6364136223846793005u + 1442695040888963407u;
      byte = std::byte(*state >> 56);
    }
  };
}

struct HiddenGameOptions {
  uint64_t Seed = 1;
  bool HasServer = true;       // else somebody else answers at InsideAddress
  bool IsAlone = false;        // then it is the one that the game itself starts
  bool HasStarLevels = false;  // and so another menu
};

class HiddenGame {
 public:
  HiddenGame(const base::TestFolder& folderIn, HiddenGameOptions options)
      : folder(folderIn), hasServer(options.HasServer && !options.IsAlone), seed(options.Seed) {
    // Settings that name a server: the game starts none by itself.
    const std::string address = options.IsAlone ? "" : InsideAddress;
    assets = ChangedAssets(folder / "assets", "settings/backend.json", R"("URI_PROD": "")",
                           R"("URI_PROD": ")" + address + "\"");
    if (options.HasStarLevels)
      assets = ChangedAssets(folder / "star_levels", "server/star_levels.json", R"("Enabled": \w+)",
                             R"("Enabled": true)", assets);
  }
  ~HiddenGame() {
    Close();
    client::Brackwenlog::Init();  // the next test has a log of its own
  }

  // Before Open().
  void SkipTutorial() {
    engine::Preferences::SetProfileFolder(folder / "device/profile");
    engine::Preferences::SetInt("SkipTutorial", 1);
  }

  void Open() {
    engine::Device::AppVersion = "1";
    engine::Resources::SetFolder(assets);
    engine::Preferences::SetProfileFolder(folder / "device/profile");
    engine = std::make_unique<engine::Engine>();
    engine::Random::Seed(++seed);
    engine::Time::SetUtc(Utc);
    if (hasServer) StartServer();
    StartGame();
  }
  void Close() {
    StopServer();
    engine.reset();
    engine::Preferences::Save();
  }
  // As a system ends programs that lie in the background: nothing more is written.
  void Kill() {
    namespace files = std::filesystem;
    const files::path own = folder / "device", kept = folder / "kept";
    files::copy(own, kept, files::copy_options::recursive);
    Close();
    engine::Preferences::SetProfileFolder({});
    files::remove_all(own);
    files::rename(kept, own);
  }

  void StartServer() {
    if (!server)
      server = std::make_unique<server::Server>(
          server::ServerSettings{.Database = folder / "device/accounts.db",
                                 .Content = assets + "/server",
                                 .MatchAssets = client::MatchAssets(),
                                 .Clock = engine::Time::Utc,
                                 .Chance = chance,
                                 .IsInsideGame = true,
                                 .IsDevelopment = true});
    if (!lines) lines = std::make_unique<InsideLines>(*server);
  }
  void StopServer() {
    lines.reset();
    server.reset();
  }
  // All connections break. Until StartServer() there is no way to it.
  void CutLines() { lines.reset(); }
  bool CanReachServer() const { return lines != nullptr; }

  // In the name of the player, and past the game: that hears of it when it asks again.
  std::string Ask(const std::string& method, const std::string& path,
                  const std::string& body = {}) {
    server::Answer answer;
    const engine::Task<> asking = ask({.Method = method, .Path = path, .Body = body}, answer);
    while (asking.IsPending()) Step();
    if (answer.Code != 200) throw base::Error(path + ": " + answer.Reason);
    return answer.Body;
  }

  protocol::UserData Account() {
    const std::string answer = Ask("GET", "user/sign-in");
    return *protocol::ProtocolDeserializer::Deserialize<protocol::LoginResponse>(answer).UserData;
  }

  void Step(float seconds = 1 / 60.0f) {
    ServerSleeps -= static_cast<double>(seconds);
    if (lines && ServerSleeps <= 0) lines->Update();
    if (server && ServerSleeps <= 0) server->Update(static_cast<double>(seconds));
    engine::Engine::Step(seconds);
    Seconds += static_cast<double>(seconds);
    Utc = engine::Time::Utc();
  }

  double ServerSleeps = 0;          // seconds for which it answers nobody
  double Seconds = 0;               // that it has been played
  int64_t Utc = 1'767'268'800'000;  // the clock on the wall, also while the game is closed

 private:
  engine::Task<> ask(server::Request request, server::Answer& answer) {
    const engine::Task<std::string> coming = client::HostedAuthentication::GetToken();
    request.Token = co_await coming;
    bool isThere = false;
    server->Ask(std::move(request), [&](server::Answer got) {
      answer = std::move(got);
      isThere = true;
    });
    while (!isThere) co_await engine::NextFrame();
  }

  const base::TestFolder& folder;
  const bool hasServer;
  uint64_t seed;
  const server::Chance chance = SameChance();
  std::string assets;
  std::unique_ptr<engine::Engine> engine;
  std::unique_ptr<server::Server> server;
  std::unique_ptr<InsideLines> lines;
};

}  // namespace game
