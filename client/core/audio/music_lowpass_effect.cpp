#include "client/core/audio/music_lowpass_effect.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(MusicLowpassEffect)

// The tween outlives this component, which may be on its way out.
void MusicLowpassEffect::AnimateSwitch(float db) {
  KillTweens(LowpassCutoffParameter);
  const auto mixer = audioMixer;
  Animate<float>([mixer] { return mixer->Get(LowpassCutoffParameter).value_or(0); },
                 [mixer](float value) { mixer->Set(LowpassCutoffParameter, value); }, db,
                 switchDuration)
      .SetTarget(LowpassCutoffParameter);
}

}  // namespace client
