/*
 * Opens sound files with libsndfile, reads them as 16-bit samples and writes float WAV files.
 * Opening learns the format, and Read relies on the channel count checked there. GoTo sets the
 * place from which the next Read goes on, and each Read moves it.
 */
#include "engine/sound/file.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/error.h"

namespace engine {

// sf_open fills info while file is being initialised, so info has to stay declared before file:
// the other way round, its own initialiser would wipe the format again.
SoundFile::SoundFile(const std::string& name)
    : file(sf_open(name.c_str(), SFM_READ, &info), sf_close) {
  if (!file) throw base::Error(name + ": " + sf_strerror(nullptr));
  if (info.channels > 2 || info.samplerate <= 0)
    throw base::Error(name + ": a sound has one or two channels, not " +
                      std::to_string(info.channels));
}

void SoundFile::GoTo(int64_t pair) { sf_seek(file.get(), pair, SEEK_SET); }

size_t SoundFile::Read(std::span<int16_t> samples, size_t sides) {
  // By way of floats: libsndfile's own conversion lets loud samples of OGG files wrap around.
  std::array<float, 2048> part;
  // 2048 floats hold 1024 pairs of two channels, or 2048 samples of one.
  const size_t pairsInPart = part.size() / static_cast<size_t>(info.channels);
  size_t done = 0;
  while (done < samples.size() / sides) {
    const size_t wanted = std::min(pairsInPart, samples.size() / sides - done);
    const auto count = static_cast<size_t>(std::max<sf_count_t>(
        0, sf_readf_float(file.get(), part.data(), static_cast<sf_count_t>(wanted))));
    for (size_t i = 0; i < count; ++i)
      for (size_t side = 0; side < sides; ++side) {
        const float sample = info.channels == 2 ? part[i * 2 + side] : part[i];
        // A full 1.0 becomes 32768, one more than 16 bits hold, so it is clamped to 32767 before
        // the cast.
        samples[(done + i) * sides + side] =
            static_cast<int16_t>(std::lrint(std::clamp(sample * 32768, -32768.0f, 32767.0f)));
      }
    done += count;
    if (count < wanted) break;
  }
  return done;
}

SoundWriter::SoundWriter(const std::string& name, int rate) : file(nullptr, sf_close) {
  SF_INFO info{};
  info.samplerate = rate;
  info.channels = 2;
  info.format = SF_FORMAT_WAV | SF_FORMAT_FLOAT;
  file.reset(sf_open(name.c_str(), SFM_WRITE, &info));
  if (!file) throw base::Error(name + ": " + sf_strerror(nullptr));
}

void SoundWriter::Write(std::span<const float> samples) {
  sf_write_float(file.get(), samples.data(), static_cast<sf_count_t>(samples.size()));
}

}  // namespace engine
