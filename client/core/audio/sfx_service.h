#pragma once

#include <unordered_map>

#include "client/core/audio/i_sfx_service.h"

namespace client {

struct SfxServiceConfig {
  Asset<MixerGroup> Group;
  Asset<client::SfxData> SfxData;
  float DebounceTime = 0.05f;          // seconds for which a sound isn't played again
  Vector2 PitchRange{-0.1f, 0.1f};     // of random pitch, added to 1
  float MinGameObjectLifeTime = 0.1f;  // seconds
};
FIELDS(SfxServiceConfig, Group, SfxData, DebounceTime, PitchRange, MinGameObjectLifeTime)

// Each sound is an object of its own, which goes when the sound is over.
class SfxService : public ISfxService {
 public:
  SfxService(const SfxServiceConfig& settings, BubbleSet& bubbles);

  void Activate() override;
  void Deactivate() override;

  const client::SfxData& SfxData() const override { return *data; }
  SoundSource* Play(const BubbleSet::ClipCollection* clipCollection,
                    const SfxOptions& options) override;
  SoundSource* Play(const SfxClip& clip, const SfxOptions& options) override;
  void Forget(const BubbleSet::ClipCollection* clipCollection) override {
    clipCollectionPlayTime.erase(clipCollection);
  }
  void PlayBubbleSlotSfx(BubbleType type, BubbleSet::BubbleSfxSlot slot, float delay) override;
  const client::SfxData::GameOverResolutionDef& GameOverResolutionSfx(
      GameOverResolutionType resolutionType) const override;

 private:
  bool checkActive() const;

  const SfxServiceConfig config;
  const Asset<client::SfxData> data;
  BubbleSet& bubbleSet;
  // From when on they count as last played, in scaled time.
  std::unordered_map<const BubbleSet::ClipCollection*, double> clipCollectionPlayTime;
  std::unordered_map<const SoundClip*, double> clipPlayTime;
  Ref<SceneObject> audioSourcesParent;
  bool isActive = false;
};

}  // namespace client
