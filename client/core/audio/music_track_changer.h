#pragma once

#include "base/fields.h"
#include "client/core/audio/i_music_service.h"
#include "engine/scene/component.h"

namespace client {

// Changes the music when its object starts.
class MusicTrackChanger : public Component {
 public:
  client::Track Track{};

  void OnStarted() override;

 private:
  friend FIELDS_OF(MusicTrackChanger, Component, Track)
};

}  // namespace client
