#include "engine/sound/clip.h"

#include <filesystem>

#include "engine/sound/file.h"

namespace engine {

std::shared_ptr<SoundClip> LoadResource(base::Of<SoundClip>, const std::string& path) {
  constexpr int longSeconds = 10;
  for (const char* ending : {".wav", ".ogg", ".flac"}) {
    if (!std::filesystem::exists(path + ending)) continue;
    SoundFile file(path + ending);
    auto clip = std::make_shared<SoundClip>();
    clip->File = path + ending;
    clip->Rate = file.Rate();
    clip->Count = file.Count();
    if (clip->Seconds() >= longSeconds) return clip;
    clip->Samples.resize(static_cast<size_t>(clip->Count) * 2);
    // Less than promised, if the file is cut off.
    clip->Count = static_cast<int64_t>(file.Read(clip->Samples));
    clip->Samples.resize(static_cast<size_t>(clip->Count) * 2);
    return clip;
  }
  return nullptr;
}

}  // namespace engine
