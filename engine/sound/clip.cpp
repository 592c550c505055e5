/*
 * Finds a sound file by its path and reads its format, and later its samples. Loading reads only
 * the head; an empty file is fetched first, and its head is read when it has come.
 */
#include "engine/sound/clip.h"

#include <filesystem>

#include "engine/device/platform.h"
#include "engine/sound/file.h"

namespace engine {
namespace {

void ReadHead(SoundClip& clip) {
  const SoundFile file(clip.File);
  clip.Rate = file.Rate();
  clip.Count = file.Count();
  clip.IsOneSided = file.Sides() == 1;
}

}  // namespace

std::shared_ptr<SoundClip> LoadResource(base::Of<SoundClip>, const std::string& path) {
  for (const char* ending : {".wav", ".ogg", ".flac"}) {
    if (!std::filesystem::exists(path + ending)) continue;
    auto clip = std::make_shared<SoundClip>();
    clip->File = path + ending;
    if (std::filesystem::file_size(clip->File) > 0)
      ReadHead(*clip);
    else
      FetchIfMissing(clip);
    return clip;
  }
  return nullptr;
}

void FetchIfMissing(const std::shared_ptr<SoundClip>& clip) {
  // A Count above 0 means that the head has been read.
  if (clip->Count > 0 || clip->File.empty() || clip->IsComing) return;
  clip->IsComing = true;
  // The callback shares ownership of the clip, so it is still there when the answer comes.
  FetchFile(clip->File, [clip](bool hasCome) {
    clip->IsComing = false;
    if (hasCome) ReadHead(*clip);
  });
}

void TakeSamples(SoundClip& clip) {
  constexpr int longSeconds = 10;
  // 441000 pairs at 44100 a second are 10 seconds, so already long.
  if (!clip.Samples.empty() || clip.Seconds() >= longSeconds) return;
  SoundFile file(clip.File);
  const size_t sides = clip.IsOneSided ? 1 : 2;
  clip.Samples.resize(static_cast<size_t>(clip.Count) * sides);
  // Less than promised, if the file is cut off.
  clip.Count = static_cast<int64_t>(file.Read(clip.Samples, sides));
  // Count is now what was really read, so the unfilled rest goes.
  clip.Samples.resize(static_cast<size_t>(clip.Count) * sides);
}

}  // namespace engine
