/*
 * Plays all music through one source on an object that outlives scenes. Each accepted ChangeTrack
 * or Stop takes a new request number and acts either at once or when its fade-out ends. Whatever
 * takes effect first kills the fades with lower numbers, so an older request can't undo a newer
 * one. Before Activate there is no source, and calls do nothing.
 */
#include "client/core/audio/music_service.h"

#include "engine/scene/scene_object.h"
#include "engine/tween/motions.h"

namespace client {

void MusicService::Activate() {
  SceneObject& object = SceneObject::New("[MusicServiceAudioSource]");
  object.OutliveScenes();
  SoundSource& source = object.Add<SoundSource>();
  source.IsLooping = true;
  source.Group = config.OutputMixerGroup;
  source.SetVolume(config.Volume);
  audioSource = source;

  LowPass& filter = object.Add<LowPass>();
  filter.Cutoff = config.LowPassFilterCutoffFrequency;
  filter.SetEnabled(false);
  lowPassFilter = filter;
}

void MusicService::Deactivate() {
  // The new number is above all given out, so every running fade is killed. Their callbacks use
  // the source without asking whether it still exists.
  endFadesBefore(++requests);
  if (audioSource) audioSource->Object().Destroy();
}

void MusicService::ChangeTrack(Track track, float lead, bool instant) {
  if (!audioSource || activeTrack == track) return;
  activeTrack = track;
  const int request = ++requests;
  if (audioSource->IsPlaying() && !instant)
    fadeOut(request, [=, this] { playNext(track, lead, request); });
  else
    playNext(track, lead, request);
}

void MusicService::playNext(Track track, float lead, int request) {
  // At throws for a track without a clip, before the source is touched.
  audioSource->Clip = config.MusicDictionary.At(track);
  endFadesBefore(request);
  // Comes after the older fades are killed, and brings back the volume that a fade-out has taken
  // to 0.
  audioSource->SetVolume(config.Volume);
  audioSource->Play();
  audioSource->GoTo(lead);
}

void MusicService::Stop(bool fade) {
  if (!audioSource) return;
  const int request = ++requests;
  if (audioSource->IsPlaying() && fade)
    fadeOut(request, [=, this] { stop(request); });
  else
    stop(request);
}

void MusicService::stop(int request) {
  endFadesBefore(request);
  audioSource->Stop();
}

void MusicService::SetMusicMuffle(bool muffled) {
  if (lowPassFilter) lowPassFilter->SetEnabled(muffled);
}

void MusicService::fadeOut(int request, std::function<void()> onComplete) {
  Tween volume = VolumeTo(*audioSource, 0, config.FadeOutDuration);
  fades.push_back({request, volume.OnComplete(std::move(onComplete))});
}

void MusicService::endFadesBefore(int request) {
  std::erase_if(fades, [request](Fade& fade) {
    if (fade.Request < request) fade.Volume.Kill();
    return !fade.Volume.IsAlive();
  });
}

}  // namespace client
