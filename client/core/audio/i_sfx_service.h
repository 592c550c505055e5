// Short sounds.
//
//   auto& sounds = ServiceLocator::SfxService();
//   sounds.Play(sounds.SfxData().Common.UIClick);
//   hum = sounds.Play(clip, {.DestroySource = false, .Loop = true});      // kept to stop it later
#pragma once

#include "client/core/audio/sfx_data.h"
#include "client/core/services/service.h"
#include "client/match/bubble_set.h"
#include "engine/sound/source.h"
#include "protocol/game_over.h"

namespace client {

// How a sound is played. What isn't said is what callers mostly want.
struct SfxOptions {
  float Volume = 1;  // of single clips; a collection has its own
  float Delay = 0;
  bool Debounce = true;  // not again right after the last time
  float DebounceOffset = 0;
  bool RandomPitch = false;
  float PitchOffset = 0;
  float DebounceTime = -1;    // below 0: the service's own
  bool DestroySource = true;  // once it has played
  bool Loop = false;
};

class ISfxService : public IService {
 public:
  virtual const client::SfxData& SfxData() const = 0;
  // None when nothing is played.
  virtual SoundSource* Play(const BubbleSet::ClipCollection* clipCollection,
                            const SfxOptions& options = {}) = 0;
  virtual SoundSource* Play(const SfxClip& clip, const SfxOptions& options = {}) = 0;
  // Whoever owns such clips tells when they go: others may come to stand at their address.
  virtual void Forget(const BubbleSet::ClipCollection* /*clipCollection*/) {}
  virtual void PlayBubbleSlotSfx(BubbleType type, BubbleSet::BubbleSfxSlot slot,
                                 float delay = 0) = 0;
  virtual const client::SfxData::GameOverResolutionDef& GameOverResolutionSfx(
      GameOverResolutionType resolutionType) const = 0;
};

}  // namespace client
