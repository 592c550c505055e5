// The client's catalogue of bubbles: a settings asset that the whole app shares.
#pragma once

#include <map>
#include <string>

#include "client/flow/carousel/booster_preview_config.h"
#include "client/match/bubble_config.h"
#include "engine/draw/sprite.h"

namespace client {

struct IconProperties {
  Asset<engine::Sprite> Sprite;
};
FIELDS(IconProperties, Sprite)

class BubbleSet {
 public:
  using BubbleSfxSlot = client::BubbleSfxSlot;
  using ClipCollection = client::ClipCollection;
  using IconProperties = client::IconProperties;

  EngineSerializedDictionary<BoosterType, BubbleType> BoosterTypeMap;
  EngineSerializedDictionary<std::string, IconProperties> ProfilePictures;  // by avatar
  EngineSerializedDictionary<BoosterType, BoosterPreviewConfig> BoosterPreviewConfigs;
  bool DebugLogging = false;  // tells of sounds that are missing

  // None for a type that has no entry, and for all types while no match has loaded them.
  const BubbleConfig* BubbleDef(BubbleType type) const;
  const ClipCollection* BubbleSlotClips(BubbleType type, BubbleSfxSlot slot) const;

 private:
  std::map<BubbleType, BubbleConfig> bubbles;

  friend FIELDS(BubbleSet, BoosterTypeMap, ProfilePictures, BoosterPreviewConfigs, DebugLogging)
};

}  // namespace client
