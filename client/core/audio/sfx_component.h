#pragma once

#include "client/match/bubble_config.h"
#include "engine/scene/component.h"

namespace client {

// Plays a sound each time it is switched on. It can't stand in the first scene, whose objects come
// before the services.
class SfxComponent : public Component {
 public:
  void OnEnabled() override;
  void OnDestroyed() override;

 private:
  ClipCollection clips;
  float volume = 1;         // times that of the clips
  float debounceTime = -1;  // below 0: the single clips aren't held back
  bool randomizePitch = false;
  float pitchOffset = 0;

  friend FIELDS_OF(SfxComponent, Component, clips, volume, debounceTime, randomizePitch,
                   pitchOffset)
};

}  // namespace client
