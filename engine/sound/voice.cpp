/*
 * Plays a clip through an OpenAL source that is fed from a fixed set of buffers. Begin makes the
 * source and its buffers, all of them free; each Feed takes back the buffers that were played, has
 * fill write the next samples into free ones and queues them. The position next, in pairs of
 * samples, says where fill goes on and, together with the source's state, when the voice is over.
 */
#include "engine/sound/voice.h"

#include <AL/al.h>

#include <algorithm>

#include "base/error.h"
#include "base/log.h"
#include "engine/device/platform.h"

namespace engine {
namespace {

// In pairs of samples. What is read from a file comes in smaller bits: decoding takes its time.
constexpr size_t pairsAhead = 49152;
constexpr size_t pairsAtOnce = 6144;
// A file's bit is 2048 pairs, which makes 24 buffers and up to three of them in one Feed; a clip
// in memory gets 3 buffers and one in a Feed.
size_t BitOf(const SoundClip& clip) { return clip.Samples.empty() ? 2048 : 16384; }

// How much louder than its clip a sound can be; the card's own limit is 1.
constexpr float maxGain = 4;

}  // namespace

std::unique_ptr<Voice> Voice::Begin(std::shared_ptr<SoundClip> clip, double position) {
  ALuint source = 0;
  alGetError();
  alGenSources(1, &source);
  if (alGetError() != AL_NO_ERROR) return nullptr;

  alSourcef(source, AL_MAX_GAIN, maxGain);

  std::unique_ptr<Voice> voice(new Voice);
  voice->source = source;
  voice->next = static_cast<int64_t>(position * clip->Rate);
  try {
    TakeSamples(*clip);
    if (clip->Samples.empty()) {
      voice->file.emplace(clip->File);
      voice->file->GoTo(voice->next);
    }
  } catch (const base::Error& error) {
    base::Log::Write(base::LogKind::Error, error.what());
    voice->next = clip->Count;
  }
  voice->buffers.resize(pairsAhead / BitOf(*clip));
  alGenBuffers(static_cast<ALsizei>(voice->buffers.size()), voice->buffers.data());
  voice->freeBuffers = voice->buffers;
  voice->clip = std::move(clip);
  return voice;
}

Voice::~Voice() {
  // The source goes first: OpenAL doesn't delete buffers that are still queued on one.
  alDeleteSources(1, &source);
  alDeleteBuffers(static_cast<ALsizei>(buffers.size()), buffers.data());
}

void Voice::Set(float gain, float pitch, float newHighs) {
  alSourcef(source, AL_GAIN, std::clamp(gain, 0.0f, maxGain));
  alSourcef(source, AL_PITCH, pitch);
  if (newHighs == highs) return;
  highs = newHighs;
  MuffleSource(source, highs);
}

void Voice::Silence() { alSourcef(source, AL_GAIN, 0); }

void Voice::Feed(bool isLooping) {
  ALint state, done;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  alGetSourcei(source, AL_BUFFERS_PROCESSED, &done);
  for (; done > 0; --done) {
    ALuint buffer;
    alSourceUnqueueBuffers(source, 1, &buffer);
    freeBuffers.push_back(buffer);
  }
  for (size_t pairs = 0; pairs < pairsAtOnce; pairs += BitOf(*clip)) {
    if (freeBuffers.empty() || !fill(freeBuffers.back(), isLooping)) break;
    alSourceQueueBuffers(source, 1, &freeBuffers.back());
    freeBuffers.pop_back();
  }
  // Also again, when frames took so long that it ran dry.
  if (state != AL_PLAYING && freeBuffers.size() < buffers.size()) alSourcePlay(source);
}

bool Voice::IsOver() const {
  ALint state;
  alGetSourcei(source, AL_SOURCE_STATE, &state);
  // Neither alone is enough: the source also stops when it runs dry in mid-clip, and it still
  // plays its queue after the last pair was handed over.
  return state != AL_PLAYING && IsAtEnd();
}

bool Voice::fill(ALuint buffer, bool isLooping) {
  // Shared by all voices, as alBufferData copies what it gets; so voices may only be fed from one
  // thread.
  static std::vector<int16_t> samples;
  samples.resize(BitOf(*clip) * 2);
  size_t filled = 0;
  while (filled < samples.size()) {
    // Starting over within a buffer leaves no gap: a looping clip of 1000 pairs fills a buffer of
    // 16384 with sixteen rounds and 384 pairs more.
    if (IsAtEnd()) {
      if (!isLooping) break;
      next = 0;
      if (file) file->GoTo(0);
    }
    const size_t count = read(std::span(samples).subspan(filled));
    if (count == 0) {  // the file has changed since
      next = clip->Count;
      break;
    }
    next += static_cast<int64_t>(count);
    filled += count * 2;
  }
  if (filled == 0) return false;
  alBufferData(buffer, AL_FORMAT_STEREO16, samples.data(),
               static_cast<ALsizei>(filled * sizeof samples[0]), clip->Rate);
  return true;
}

size_t Voice::read(std::span<int16_t> samples) {
  if (file) return file->Read(samples);
  const size_t sides = clip->IsOneSided ? 1 : 2;
  const auto from = std::span(clip->Samples).subspan(static_cast<size_t>(next) * sides);
  const size_t count = std::min(samples.size() / 2, from.size() / sides);
  for (size_t i = 0; i < count; ++i) {
    // With one side, sides - 1 is 0 and the same sample goes left and right.
    samples[i * 2] = from[i * sides];
    samples[i * 2 + 1] = from[i * sides + sides - 1];
  }
  return count;
}

}  // namespace engine
