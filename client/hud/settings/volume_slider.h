// How loud a part of the sounds is: kept for the next start, and heard at once.
#pragma once

#include <string>

#include "client/core/audio/sfx_data.h"
#include "client/names.h"
#include "engine/sound/mixer.h"
#include "engine/text/label.h"
#include "engine/ui/slider.h"

namespace client {

class VolumeSlider : public Component {
 public:
  std::string ParameterName;  // in the mixer, and in the preferences
  Ref<engine::Label> Label;
  SfxClip SampleSound;
  Asset<engine::Mixer> Mixer;
  float SampleDebounceTime = 0.5f;
  float SampleEndPitch = 0.5f;

  void UpdateValue(float value);
  std::string LabelText() const { return Label ? Label->Text() : ""; }
  void SetLabelText(std::string text) {
    if (Label) Label->SetText(std::move(text));
  }

  void OnStarted() override;

 private:
  Ref<Slider> slider;

  friend FIELDS_OF(VolumeSlider, Component, ParameterName, Label, SampleSound, Mixer,
                   SampleDebounceTime, SampleEndPitch)
};

}  // namespace client
