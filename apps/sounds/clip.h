// A finished sound, and the file that it goes to.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace sounds {

struct Clip {
  int Channels = 1;
  std::vector<int16_t> Samples;  // left and right in turn where there are two

  bool operator==(const Clip&) const = default;
};

// The ending of the path says what it becomes: .wav; .flac, which is half as large; or .ogg, which is a
// tenth of it, but only sounds the same.
void WriteClip(const Clip& clip, const std::string& path);
Clip ReadClip(const std::string& path);

}  // namespace sounds
