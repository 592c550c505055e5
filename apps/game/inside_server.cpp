#include "apps/game/inside_server.h"

#include <filesystem>
#include <memory>

#include "apps/game/inside_lines.h"
#include "base/log.h"
#include "client/match/match_views.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "server/server.h"

namespace game {

using namespace engine;

namespace {

// Runs without a profile, as scripts are, leave nothing behind. A broken file is put aside, with what
// belongs to it: a new account is better than a game that doesn't start any more.
std::string DatabaseFile() {
  const std::string& folder = Preferences::ProfileFolder();
  if (folder.empty()) return ":memory:";
  const std::string file = folder + "/accounts.db";
  if (server::Accounts::AreBroken(file)) {
    std::error_code error;
    for (const char* part : {"", "-wal", "-shm"})
      std::filesystem::rename(file + part, file + ".broken" + part, error);
    base::Log::Write(base::LogKind::Error, file + " can't be read and was put aside");
  }
  return file;
}

class InsideServer {
 public:
  void Update() {
    lines.Update();
    server.Update(Time::Delta(Clock::Real));
  }

 private:
  server::Server server{{.Database = DatabaseFile(),
                         .Content = Resources::Folder() + "/server",
                         .MatchAssets = client::MatchAssets(),
                         .Clock = Time::Utc,
                         .IsInsideGame = true}};
  InsideLines lines{server};
};

std::unique_ptr<InsideServer> inside;

const FrameHook update(Phase::Input, [] {
  if (inside) inside->Update();
});
const FrameHook shutdown(Phase::Shutdown, [] { inside.reset(); });

}  // namespace

void StartInsideServer() { inside = std::make_unique<InsideServer>(); }

}  // namespace game
