/*
 * Plays short sounds, each on a new object below one parent that outlives scenes. A collection is
 * checked against its own quiet time, then one of its clips goes through the Play for single
 * clips, which has a second check of its own. Both notes are kept by address. Activate has to come
 * first: until then, and after Deactivate, Play logs a warning and gives back null.
 */
#include "client/core/audio/sfx_service.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_factory.h"
#include "engine/math/random.h"
#include "engine/scene/scene_object.h"
#include "engine/time/clock.h"

namespace client {
namespace {

// Whether a sound that was last played then is to be heard again; if so, notes that it is.
template <class Times, class Key>
bool MayPlay(Times& times, const Key* sound, double time, float quietTime, float offset) {
  // A sound not seen before gets an entry of 0, as if played when the clock started.
  double& last = times[sound];
  // Also true when the last time lies ahead: with a sound due at 12, one asked for at 11 gives -1
  // and is refused. A refusal leaves the note as it was.
  if (time - last < static_cast<double>(quietTime)) return false;
  last = time + static_cast<double>(offset);
  return true;
}

}  // namespace

SfxService::SfxService(const SfxServiceConfig& settings, BubbleSet& bubbles)
    : config(settings),
      data(settings.SfxData ? settings.SfxData : MakeAsset<client::SfxData>()),
      bubbleSet(bubbles) {}

void SfxService::Activate() {
  isActive = true;
  audioSourcesParent = SceneObject::New("[SFXAudioSources]");
  audioSourcesParent->OutliveScenes();
}

void SfxService::Deactivate() {
  isActive = false;
  if (audioSourcesParent) audioSourcesParent->Destroy();
}

bool SfxService::checkActive() const {
  if (!isActive)
    Brackwenlog::LogWarning("SfxService is not active. Can't play audio.", {"SfxService"});
  return isActive;
}

SoundSource* SfxService::Play(const BubbleSet::ClipCollection* clipCollection,
                              const SfxOptions& options) {
  if (!checkActive() || !clipCollection) return nullptr;
  const double time = Time::Now() + static_cast<double>(options.Delay);
  // Here options.Debounce and options.DebounceTime have no say; they count only for the clip
  // chosen below.
  if (!MayPlay(clipCollectionPlayTime, clipCollection, time, config.DebounceTime, 0))
    return nullptr;
  SfxOptions clipOptions = options;
  clipOptions.Volume = clipCollection->Volume;
  // Sounds of a collection always end and clean up, whatever the caller asked for.
  clipOptions.DestroySource = true;
  clipOptions.Loop = false;
  return Play(clipCollection->RandomClip(), clipOptions);
}

SoundSource* SfxService::Play(const SfxClip& clip, const SfxOptions& options) {
  if (!checkActive() || !clip) return nullptr;
  const double time = Time::Now() + static_cast<double>(options.Delay);
  // 0 is a quiet time like others; only values below it mean the service's own.
  const float quietTime = options.DebounceTime < 0 ? config.DebounceTime : options.DebounceTime;
  if (options.Debounce &&
      !MayPlay(clipPlayTime, clip.Get(), time, quietTime, options.DebounceOffset))
    return nullptr;

  SceneObject& object = SceneObject::New("Audio Source", audioSourcesParent);
  SoundSource& source = object.Add<SoundSource>();
  source.Clip = clip;
  source.SetVolume(options.Volume);
  source.Group = config.Group;
  if (options.RandomPitch) source.Pitch += Random::Range(config.PitchRange.X, config.PitchRange.Y);
  source.Pitch += options.PitchOffset;
  source.IsLooping = options.Loop;
  source.PlayAfter(options.Delay);

  // Otherwise the object stays until the caller destroys it or the parent goes.
  if (options.DestroySource && !options.Loop) {
    // Sound doesn't slow down with time, but objects live in scaled seconds.
    const float seconds = static_cast<float>(clip->Seconds()) + options.Delay;
    // 2 seconds at scale 0.5 make 1 scaled second, which lasts 2 real ones. A scale of 0 counts as
    // 0.01, so the lifetime doesn't shrink to nothing.
    object.Destroy(
        std::max(seconds * std::max(Time::Scale(), 0.01f), config.MinGameObjectLifeTime));
  }
  return &source;
}

void SfxService::PlayBubbleSlotSfx(BubbleType type, BubbleSet::BubbleSfxSlot slot, float delay) {
  // Debounce = false frees only the clip; the collection's quiet time still holds.
  if (checkActive())
    Play(bubbleSet.BubbleSlotClips(type, slot), {.Delay = delay, .Debounce = false});
}

const client::SfxData::GameOverResolutionDef& SfxService::GameOverResolutionSfx(
    GameOverResolutionType resolutionType) const {
  switch (resolutionType) {
    case GameOverResolutionType::Defeat:
      return data->GameOver.Defeat;
    case GameOverResolutionType::Victory:
      return data->GameOver.Victory;
    case GameOverResolutionType::Draw:
      return data->GameOver.Draw;
  }
  FailUnknownKind("resolutionType", resolutionType);
}

}  // namespace client
