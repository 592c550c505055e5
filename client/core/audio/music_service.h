#pragma once

#include <optional>
#include <vector>

#include "client/core/audio/i_music_service.h"
#include "client/core/collections/serialized_dictionaries.h"
#include "engine/sound/low_pass.h"
#include "engine/sound/source.h"
#include "engine/tween/tween.h"

namespace client {

using MusicDictionary = SerializableDictionary<Track, Asset<SoundClip>>;

struct MusicServiceConfig {
  float Volume = 0;
  Asset<MixerGroup> OutputMixerGroup;
  float FadeOutDuration = 0.5f;  // seconds
  client::MusicDictionary MusicDictionary;
  float LowPassFilterCutoffFrequency = 1000;  // of muffled music, in hertz
};
FIELDS(MusicServiceConfig, Volume, OutputMixerGroup, FadeOutDuration, MusicDictionary,
       LowPassFilterCutoffFrequency)

// A track that fades out for another one is heard to its end. Of several changes at once each plays
// its track when its fade is over, so the last one stays.
class MusicService : public IMusicService {
 public:
  explicit MusicService(const MusicServiceConfig& settings) : config(settings) {}

  void Activate() override;
  void Deactivate() override;

  void ChangeTrack(Track track, float lead, bool instant) override;
  void Stop(bool fade) override;
  void SetMusicMuffle(bool muffled) override;

 private:
  struct Fade {
    int Request;
    Tween Volume;
  };
  void playNext(Track track, float lead, int request);
  void stop(int request);
  void fadeOut(int request, std::function<void()> onComplete);
  // A request has taken effect: what those before it still wanted doesn't count any more.
  void endFadesBefore(int request);

  const MusicServiceConfig config;
  Ref<SoundSource> audioSource;
  Ref<LowPass> lowPassFilter;
  std::optional<Track> activeTrack;  // the one that was asked for last, also after Stop
  int requests = 0;
  std::vector<Fade> fades;
};

}  // namespace client
