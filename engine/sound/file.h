// Sound files, read and written as pairs of samples, left and right.
#pragma once

#include <sndfile.h>

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace engine {

class SoundFile {
 public:
  // An Error where the file can't be read, or has more than two channels.
  explicit SoundFile(const std::string& name);

  int Rate() const { return info.samplerate; }
  int64_t Count() const { return info.frames; }
  int Sides() const { return info.channels; }
  void GoTo(int64_t pair);
  // Fills as many pairs as are left, and gives their number. One channel goes to both sides, unless
  // one is enough.
  size_t Read(std::span<int16_t> samples, size_t sides = 2);

 private:
  SF_INFO info{};
  std::unique_ptr<SNDFILE, decltype(&sf_close)> file;
};

// Writes a WAV file. Its samples are floats: what is too loud can be seen in it.
class SoundWriter {
 public:
  SoundWriter(const std::string& name, int rate);
  void Write(std::span<const float> samples);

 private:
  std::unique_ptr<SNDFILE, decltype(&sf_close)> file;
};

}  // namespace engine
