/*
 * Runs the program in one of two ways. With a script, or through RunHidden, the window is hidden
 * and Play steps the engine by fixed sixtieths of a second until the task is over. Otherwise
 * ShowFrames steps a Running by the time that has really passed, until the engine quits. ResultOf
 * stands around both and turns an exception into a line in the log and the result 1.
 */
#include "engine/device/program.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <memory>
#include <optional>
#include <random>

#include "base/error.h"
#include "base/log.h"
#include "engine/data/preferences.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "engine/device/platform.h"
#include "engine/device/script.h"
#include "engine/device/window.h"
#include "engine/math/random.h"
#include "engine/sound/output.h"

namespace engine {
namespace {

// Closes the window on every way out, exceptions included. A copy would close it a second time.
struct OpenWindow {
  explicit OpenWindow(const WindowOptions& options) { Window::Open(options); }
  OpenWindow(const OpenWindow&) = delete;
  ~OpenWindow() { Window::Close(); }
};

// Takes an option and its value out of the arguments.
std::optional<std::string> Take(std::vector<std::string>& arguments, const std::string& name) {
  // Takes the first one only; a second of the same name stays among the arguments.
  const auto found = std::find(arguments.begin(), arguments.end(), name);
  if (found == arguments.end()) return {};
  if (found + 1 == arguments.end()) throw base::Error(name + " needs something after it");
  // Copied before erase, which moves later arguments into its place.
  std::string value = found[1];
  arguments.erase(found, found + 2);
  return value;
}

Vector2 SizeOf(const std::string& text) {
  int width, height;
  char end;
  // The %c is there to stay empty: "1080x1920" fills two fields, while "1080x1920px" fills a third
  // and is refused.
  if (std::sscanf(text.c_str(), "%dx%d%c", &width, &height, &end) != 2 || width < 1 || height < 1 ||
      width > 8192 || height > 8192)
    throw base::Error("a size looks like 1080x1920, not like " + text);
  return {static_cast<float>(width), static_cast<float>(height)};
}

std::string OwnFolder(const std::string& program) {
  char* path = SDL_GetPrefPath(nullptr, program.c_str());
  if (!path) throw base::Error("there is no folder for settings: " + std::string(SDL_GetError()));
  const std::string folder = path;
  SDL_free(path);
  return folder;
}

// Beside the folder of the program: in the build, and wherever a finished game is put.
std::string AssetsFolder() {
  char* path = SDL_GetBasePath();
  // Without a base path this looks from the current folder. Where no such folder exists, the one
  // that Resources already has stays.
  const auto folder = std::filesystem::proximate(std::string(path ? path : "") + "../assets");
  SDL_free(path);
  return std::filesystem::exists(folder) ? folder.string() : Resources::Folder();
}

std::string Read(const std::string& file) {
  std::ifstream in(file, std::ios::binary);
  if (!in) throw base::Error(file + " can't be read");
  return {std::istreambuf_iterator<char>(in), {}};
}

// Lasts until the program is quit, which may be after main().
class Running {
 public:
  explicit Running(const WindowOptions& options) : window(options) { SoundOutput::UseCard(); }

  bool Step() {
    // A pause of 3 seconds becomes a single step of 0.25.
    const auto now = Clock::now();
    // After a long standstill the program goes on where it was.
    const std::chrono::duration<float> passed =
        std::min<Clock::duration>(now - last, std::chrono::milliseconds(250));
    last = now;
    Engine::Step(passed.count());
    return !Engine::IsQuitting();
  }

 private:
  using Clock = std::chrono::steady_clock;
  // Members go in reverse order, so the engine ends while the window is still open.
  OpenWindow window;
  Engine engine;
  Clock::time_point last = Clock::now();
};

// The same each time. `name` is for faults.
void Play(const std::function<Task<>()>& begin, const std::string& name) {
  // Seed and clock are set before `begin` is called, so what it starts already meets them. With
  // fixed steps, 60 frames are one second of the game however long they take.
  Engine engine;
  Random::Seed(1);
  Time::SetUtc(1'767'268'800'000);  // noon of 1 January 2026
  Window::SetWatched(false);
  const Task<> play = begin();
  while (play.IsPending() && !Engine::IsQuitting()) Engine::Step(1 / 60.0f);
  if (play.IsPending()) throw base::Error(name + " isn't over, but the program has ended");
  // Passes on the task's own exception, whose text ResultOf then logs.
  if (play.Status() != TaskStatus::Succeeded) std::rethrow_exception(play.Core()->Failure());
}

int ResultOf(const std::function<void()>& run) {
  int result = 0;
  try {
    run();
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Error, error.what());
    result = 1;
  }
  return result;
}

}  // namespace

int RunProgram(const ProgramOptions& options, std::vector<std::string> arguments,
               const std::function<void(const std::vector<std::string>& arguments)>& start) {
  return ResultOf([&] {
    arguments.erase(arguments.begin());  // the program's name
    // Options are taken out here so that `start` gets only what is left.
    const auto size = Take(arguments, "--size");
    const auto script = Take(arguments, "--script");
    const auto profile = Take(arguments, "--profile");
    Device::AppVersion = options.Version;
    Resources::SetFolder(AssetsFolder());
    const bool showsLog = std::erase(arguments, "--log") > 0;
    // Read before any window opens, so a missing script fails at once.
    const std::string text = script ? Read(*script) : "";
    // A script without --profile gets no folder, and so doesn't touch the player's own data.
    if (profile || !script)
      Preferences::SetProfileFolder(profile ? *profile : OwnFolder(options.Title));

    WindowOptions window;
    window.Title = options.Title;
    window.Shape = options.Shape;
    window.WithoutDisplay = options.WithoutDisplay;
    window.IsHidden = script.has_value();
    if (window.IsHidden) window.Size = {1080, 1920};
    // Comes after the size for scripts, so --size wins over 1080x1920.
    if (size) window.Size = SizeOf(*size);
    if (script) {
      // Outlives the engine that Play makes, as in Running.
      const OpenWindow open(window);
      const auto play = [&] {
        start(arguments);
        return PlayScript(text, *script);
      };
      return Play(play, *script);
    }
    base::Log::Write(base::LogKind::Log,
                     "The player's data lie in " + Preferences::ProfileFolder());
    if (!showsLog) CalmTerminal();
    std::random_device chance;
    // Two draws of 32 bits make one seed of 64, the first as its upper half.
    Random::Seed(static_cast<uint64_t>(chance()) << 32 | chance());
    // Shared with the function below, because ShowFrames may return at once: the engine and window
    // then live on until it lets go of that function.
    const auto running = std::make_shared<Running>(window);
    start(arguments);
    ShowFrames([running] { return running->Step(); });
  });
}

// Like a script, but with a task from the caller, and it sets no profile folder.
int RunHidden(const ProgramOptions& options, Vector2 size, const std::function<Task<>()>& play) {
  return ResultOf([&] {
    Device::AppVersion = options.Version;
    Resources::SetFolder(AssetsFolder());
    const OpenWindow open(
        {.Title = options.Title, .Size = size, .IsHidden = true, .Shape = options.Shape});
    Play(play, options.Title);
  });
}

}  // namespace engine
