#pragma once

#include "client/core/audio/i_music_service.h"
#include "client/core/services/not_built.h"

namespace client {

struct MusicServiceConfig {
  float Volume = 0;
};
FIELDS(MusicServiceConfig, Volume)

class MusicService : public IMusicService {
 public:
  explicit MusicService(const MusicServiceConfig&) {}
  void Activate() override {}

  void ChangeTrack(Track, float, bool) override { NotBuiltYet("MusicService.ChangeTrack"); }
  void Stop(bool) override { NotBuiltYet("MusicService.Stop"); }
  void SetMusicMuffle(bool) override { NotBuiltYet("MusicService.SetMusicMuffle"); }
};

}  // namespace client
