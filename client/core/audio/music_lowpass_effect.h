#pragma once

#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/component.h"
#include "engine/sound/mixer.h"

namespace client {

// Muffles the music while it is switched on, whatever plays.
class MusicLowpassEffect : public Component {
 public:
  static constexpr const char* LowpassCutoffParameter = "MusicLowpassWet";

  void OnEnabled() override { AnimateSwitch(0); }
  void OnDisabled() override { AnimateSwitch(-80); }

  // In decibels: 0 is fully muffled, -80 not at all.
  float Lowpass() const { return audioMixer->Get(LowpassCutoffParameter).value_or(0); }
  void SetLowpass(float db) { audioMixer->Set(LowpassCutoffParameter, db); }

 private:
  void AnimateSwitch(float db);

  Asset<Mixer> audioMixer;
  float switchDuration = 0.5f;  // seconds

  friend FIELDS_OF(MusicLowpassEffect, Component, audioMixer, switchDuration)
};

}  // namespace client
