// A sound, from a WAV, OGG or FLAC file or made by the program.
//
//   Asset<SoundClip> click = Resources::Load<SoundClip>("sounds/click");
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "base/fields.h"

namespace engine {

struct SoundClip {
  int Rate = 44100;   // pairs of samples in a second
  int64_t Count = 0;  // of pairs
  // Left and right in turn, or each sample for both sides. Those of a file are read when it first plays, or
  // while it does if it is long.
  std::vector<int16_t> Samples;
  bool IsOneSided = false;
  std::string File;
  bool IsComing = false;  // the file, and with it the length

  double Seconds() const { return static_cast<double>(Count) / Rate; }
};

// An empty file stands for one that isn't part of the first download. It is fetched at once; what plays such a
// clip is heard from when it is there.
std::shared_ptr<SoundClip> LoadResource(base::Of<SoundClip>, const std::string& path);

// Tries again if it couldn't be had.
void FetchIfMissing(const std::shared_ptr<SoundClip>& clip);

// From ten seconds on a clip counts as long, and nothing happens. An Error where its file can't be read.
void TakeSamples(SoundClip& clip);

}  // namespace engine
