// Plays a clip from its object.
//
//   auto& source = object.Add<SoundSource>();
//   source.Clip = click;
//   source.Group = effects;
//   source.Play();
//   VolumeTo(source, 0, 0.5f).OnComplete([&] { source.Stop(); });
//
// It runs on real time, whatever the time scale, and falls silent when its object is deactivated or
// destroyed. A LowPass on the same object muffles it. Of a clip that is sounding already it plays the
// next one softer, and in the same moment unheard: bursts would distort. See output.h for where the sound
// goes: without a sound card everything happens just the same, unheard.
#pragma once

#include <memory>

#include "engine/data/asset.h"
#include "engine/scene/component.h"
#include "engine/sound/clip.h"
#include "engine/sound/mixer.h"

namespace engine {

class Voice;

class SoundSource : public Component {
 public:
  SoundSource();
  ~SoundSource() override;

  Asset<SoundClip> Clip;    // for the next Play
  Asset<MixerGroup> Group;  // none: as loud as it is
  float Pitch = 1;          // and speed
  bool IsLooping = false;

  float Volume() const { return volume; }
  void SetVolume(float newVolume) { volume = newVolume; }

  // From the start, also when it plays already. Without a clip nothing happens.
  void Play() { PlayAfter(0); }
  void PlayAfter(float seconds);
  void Stop();
  // From Play on, also during the delay, until the clip has ended.
  bool IsPlaying() const { return playing != nullptr; }

  // Seconds from the beginning of the clip that plays.
  float Position() const { return static_cast<float>(position); }
  void GoTo(float seconds);

  void OnDisabled() override { Stop(); }
  static void Describe(Type<SoundSource>& type);

 private:
  friend class SoundOutput;
  void advance(double seconds);

  float volume = 1;
  std::shared_ptr<SoundClip> playing;
  double delayLeft = 0;
  double position = 0;
  double secondsHeard = 0;
  float share = 1;               // of its volume, among those that play the same clip
  std::unique_ptr<Voice> voice;  // what the card has of it

  friend FIELDS_OF(SoundSource, Component, Clip, Group, Pitch, IsLooping, volume)
};

}  // namespace engine
