#include "engine/draw/picture_reader.h"

#include <SDL_image.h>

#include <array>
#include <chrono>
#include <deque>
#include <fstream>
#include <future>
#include <mutex>
#include <unordered_map>

#include "base/log.h"
#include "engine/device/background.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// A picture on its way. Whoever comes first reads it: the thread beside the program, or the program
// itself when it can't wait.
class Reading {
 public:
  explicit Reading(std::string file, bool isLarge = false)
      : IsLarge(isLarge), path(std::move(file)) {}

  void Run() {
    std::call_once(once, [this] {
      try {
        if (const auto picture = LoadResource(base::Of<Texture>(), path))
          Pixels = std::move(picture->Pixels);
        else
          Fault = "There is no picture " + path + " any more";
      } catch (const std::exception& error) {
        Fault = error.what();
      }
    });
  }

  const std::string& Path() const { return path; }
  const bool IsLarge;
  std::vector<uint8_t> Pixels;
  std::string Fault;

 private:
  const std::string path;
  std::once_flag once;
};

// By the texture that waits for it, or may ask again. It outlives all textures, those of other files' variables too.
auto& readings = *new std::unordered_map<const Texture*, std::shared_ptr<Reading>>;

std::mutex mutex;  // for the three below
std::deque<std::weak_ptr<Reading>> waiting;
bool isReading = false;
std::future<void> reader;

std::shared_ptr<Reading> Next() {
  const std::lock_guard lock(mutex);
  while (!waiting.empty()) {
    const auto next = waiting.front().lock();  // none once its texture is gone
    waiting.pop_front();
    if (next) return next;
  }
  isReading = false;
  return nullptr;
}

void ReadAll() {
  while (const auto next = Next()) next->Run();
  SDL_TLSCleanup();  // of this thread: SDL isn't told that it ends
}

void Begin(const std::shared_ptr<Reading>& reading) {
  static const int pngIsReady = IMG_Init(IMG_INIT_PNG);  // it can't be done by two at once
  static_cast<void>(pngIsReady);
  const std::lock_guard lock(mutex);
  waiting.push_back(reading);
  if (!std::exchange(isReading, true)) reader = InBackground(ReadAll);
}

// Without threads, frames read a few each, from the loading screen on. Else a match would stand still for
// what it shows for the first time. The largest wait until a cover or a page shows them: they take much memory.
const FrameHook reading(Phase::FrameEnd, [] {
  if (Background != std::launch::deferred) return;
  using Clock = std::chrono::steady_clock;
  const auto end = Clock::now() + std::chrono::milliseconds(5);
  while (const auto next = Next()) {
    if (next->IsLarge) continue;
    next->Run();
    if (Clock::now() > end) return;
  }
});

const FrameHook shutdown(Phase::Shutdown, [] {
  {
    const std::lock_guard lock(mutex);
    waiting.clear();
  }
  reader = {};
});

// From the head of a PNG file; nothing for any other.
Vector2 SizeOf(const std::string& file) {
  std::array<unsigned char, 24> head{};
  std::ifstream(file, std::ios::binary).read(reinterpret_cast<char*>(head.data()), head.size());
  if (std::string_view(reinterpret_cast<const char*>(&head[12]), 4) != "IHDR") return {};
  const auto number = [&](size_t at) {
    return static_cast<float>(head[at] << 24 | head[at + 1] << 16 | head[at + 2] << 8 |
                              head[at + 3]);
  };
  return {number(16), number(20)};
}

}  // namespace

std::shared_ptr<Texture> ReadLater(const std::string& path) {
  const Vector2 size = SizeOf(path + ".png");
  if (size == Vector2()) return LoadResource(base::Of<Texture>(), path);
  const std::shared_ptr<Texture> texture(new Texture, [](Texture* old) {
    readings.erase(old);
    delete old;
  });
  texture->Width = static_cast<int>(size.X);
  texture->Height = static_cast<int>(size.Y);
  texture->HasMipmaps = true;
  constexpr float large = 250'000;  // pixels
  Begin(readings[texture.get()] = std::make_shared<Reading>(path, size.X * size.Y > large));
  return texture;
}

void TakePixels(const Texture& texture) {
  if (!texture.Pixels.empty()) return;
  const auto found = readings.find(&texture);
  if (found == readings.end()) return;
  const std::shared_ptr<Reading> reading = found->second;
  reading->Run();
  if (!reading->Fault.empty()) base::Log::Write(base::LogKind::Error, reading->Fault);
  auto& pixels = const_cast<Texture&>(texture).Pixels;
  pixels = std::move(reading->Pixels);
  // Nothing is seen of a broken one.
  pixels.resize(static_cast<size_t>(texture.Width) * static_cast<size_t>(texture.Height) * 4);
}

void ReadAhead(const Texture& texture) {
  if (texture.OnCard.Held || texture.OnPage.Held) return;
  const auto found = readings.find(&texture);
  if (found != readings.end()) found->second->Run();
}

void DropPixels(const Texture& texture) {
  const auto found = readings.find(&texture);
  if (found == readings.end() || texture.Version > 0) return;
  const_cast<Texture&>(texture).Pixels = std::vector<uint8_t>();  // `{}` would keep the room
  found->second = std::make_shared<Reading>(found->second->Path());
}

}  // namespace engine
