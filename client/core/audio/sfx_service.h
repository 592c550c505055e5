#pragma once

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/not_built.h"

namespace client {

struct SfxServiceConfig {};
FIELDS(SfxServiceConfig)

class SfxService : public ISfxService {
 public:
  SfxService(const SfxServiceConfig&, client::BubbleSet&) {}
  void Activate() override {}

  const client::SfxData& SfxData() const override { return data; }
  SoundSource* Play(const BubbleSet::ClipCollection*, const SfxOptions&) override {
    NotBuiltYet("SfxService.Play");
    return nullptr;
  }
  SoundSource* Play(const SfxClip&, const SfxOptions&) override {
    NotBuiltYet("SfxService.Play");
    return nullptr;
  }
  void PlayBubbleSlotSfx(BubbleType, BubbleSet::BubbleSfxSlot, float) override {
    NotBuiltYet("SfxService.PlayBubbleSlotSfx");
  }
  const client::SfxData::GameOverResolutionDef& GameOverResolutionSfx(
      GameOverResolutionType) const override {
    return data.GameOver.Draw;
  }

 private:
  client::SfxData data;
};

}  // namespace client
