// The music: one track at a time.
#pragma once

#include "base/fields.h"
#include "client/core/services/service.h"

namespace client {

enum class Track { Game, Menu, LookingForMatch, GameOver };
ENUM_NAMES(Track, Game, Menu, LookingForMatch, GameOver)

class IMusicService : public IService {
 public:
  // Starts so many seconds into the track; `instant` skips the fade-out of the old one. A track that
  // was asked for last stays what it is.
  virtual void ChangeTrack(Track track, float lead = 0, bool instant = false) = 0;
  virtual void Stop(bool fade) = 0;
  virtual void SetMusicMuffle(bool muffled) = 0;
};

}  // namespace client
