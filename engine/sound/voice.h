// A clip as the sound card plays it. The machinery under source.h; nobody else needs it.
//
// The card is always handed a good second in advance, bit by bit, whether the clip lies in memory
// or is read from its file. So a long frame isn't heard, and a loop has no seam.
#pragma once

#include <AL/al.h>

#include <memory>
#include <optional>
#include <vector>

#include "engine/sound/clip.h"
#include "engine/sound/file.h"

namespace engine {

class Voice {
 public:
  // None while the card has no more of them.
  static std::unique_ptr<Voice> Begin(std::shared_ptr<SoundClip> clip, double position);
  ~Voice();
  Voice(const Voice&) = delete;
  Voice& operator=(const Voice&) = delete;

  void Set(float gain, float pitch, float highs);
  void Silence();
  // Hands over what comes next, and keeps it playing. Wanted once a frame.
  void Feed(bool isLooping);
  // Whether all of the clip was handed over.
  bool IsAtEnd() const { return next >= clip->Count; }
  bool IsOver() const;

 private:
  Voice() = default;
  // False if there is nothing more.
  bool fill(ALuint buffer, bool isLooping);
  size_t read(std::span<int16_t> samples);

  std::shared_ptr<SoundClip> clip;
  std::optional<SoundFile> file;  // of a long clip
  int64_t next = 0;               // the first pair that wasn't handed over
  ALuint source = 0;
  std::vector<ALuint> buffers;
  std::vector<ALuint> freeBuffers;
  float highs = 1;
};

}  // namespace engine
