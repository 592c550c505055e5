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
  // Left and right in turn. A long clip has none: it is read from its file while it plays.
  std::vector<int16_t> Samples;
  std::string File;

  double Seconds() const { return static_cast<double>(Count) / Rate; }
};

// From ten seconds on a clip counts as long.
std::shared_ptr<SoundClip> LoadResource(base::Of<SoundClip>, const std::string& path);

}  // namespace engine
