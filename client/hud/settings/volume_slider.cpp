/*
 * Ties a slider to one named volume: the stored value sets the slider at start, and each later
 * change goes to the preferences, the mixer and an optional sample sound.
 */
#include "client/hud/settings/volume_slider.h"

#include "client/core/audio/audio_utils.h"
#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/data/preferences.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(VolumeSlider)

void VolumeSlider::OnStarted() {
  slider = Object().FindInChildren<Slider>();
  // Set before listening, so that restoring a value neither saves it nor plays the sample.
  slider->SetValue(Preferences::Float(ParameterName, 1));
  slider->Changed.Add(this, &VolumeSlider::UpdateValue);
}

void VolumeSlider::UpdateValue(float value) {
  Preferences::SetFloat(ParameterName, value);
  Mixer->Set(ParameterName, AudioUtils::LinearToDecibel(value));
  if (!SampleSound) return;
  if (value < 1)
    ServiceLocator::SfxService().Play(SampleSound,
                                      {.DebounceOffset = SampleDebounceTime, .RandomPitch = true});
  else
    ServiceLocator::SfxService().Play(
        SampleSound, {.Delay = 0.1f, .Debounce = false, .PitchOffset = SampleEndPitch});
}

}  // namespace client
