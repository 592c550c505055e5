/*
 * Moves the 16-bit samples of a Clip to and from sound files through libsndfile. Both directions
 * get their handle from Open, and File closes it on every way out, also when an error is thrown.
 */
#include "apps/sounds/clip.h"

#include <sndfile.h>

#include <algorithm>
#include <memory>
#include <span>

#include "apps/sounds/instrument.h"
#include "base/error.h"

namespace sounds {
namespace {

using File = std::unique_ptr<SNDFILE, int (*)(SNDFILE*)>;

// For writing, info must say what the file becomes; for reading, libsndfile fills it in. Without a
// handle, sf_strerror tells why the last opening failed.
File Open(const std::string& path, int mode, SF_INFO& info) {
  File file(sf_open(path.c_str(), mode, &info), sf_close);
  if (!file) throw base::Error(path + ": " + sf_strerror(nullptr));
  return file;
}

int FormatOf(const std::string& path) {
  if (path.ends_with(".ogg")) return SF_FORMAT_OGG | SF_FORMAT_VORBIS;
  return SF_FORMAT_PCM_16 | (path.ends_with(".flac") ? SF_FORMAT_FLAC : SF_FORMAT_WAV);
}

}  // namespace

void WriteClip(const Clip& clip, const std::string& path) {
  SF_INFO info{};
  info.samplerate = SampleRate;
  info.channels = clip.Channels;
  info.format = FormatOf(path);
  const File file = Open(path, SFM_WRITE, info);
  // Must be set before the first samples are written.
  double quality = 0.1;
  sf_command(file.get(), SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);  // Vorbis alone
  // In parts: libsndfile takes the memory for what is packed at once from the stack.
  constexpr size_t most = 4096;
  // Counts are samples, not frames. 10000 go as 4096, 4096 and 1808; an even part never splits a
  // stereo pair.
  for (std::span<const int16_t> rest = clip.Samples; !rest.empty();) {
    const auto part = rest.first(std::min(most, rest.size()));
    const auto count = static_cast<sf_count_t>(part.size());
    if (sf_write_short(file.get(), part.data(), count) != count)
      throw base::Error(path + ": " + sf_strerror(file.get()));
    rest = rest.subspan(part.size());
  }
}

Clip ReadClip(const std::string& path) {
  SF_INFO info{};
  const File file = Open(path, SFM_READ, info);
  // One second of stereo at 44100 frames becomes 88200 samples.
  Clip clip{info.channels, std::vector<int16_t>(static_cast<size_t>(info.frames * info.channels))};
  const auto count = static_cast<sf_count_t>(clip.Samples.size());
  if (sf_read_short(file.get(), clip.Samples.data(), count) != count)
    throw base::Error(path + ": it ends too early");
  return clip;
}

}  // namespace sounds
