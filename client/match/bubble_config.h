// How one type of bubble looks and sounds.
#pragma once

#include <string>
#include <vector>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/match/catwalk_collection.h"
#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/sound/clip.h"

namespace client {

enum class BubbleSfxSlot {
  MenuSelected,
  GameSelected,
  AddedToTray,
  Launched,
  Collision,
  Action1,
  Matched,
  Expired,
  Action2,
  Death,
  Action3,
};
ENUM_NAMES(BubbleSfxSlot, MenuSelected, GameSelected, AddedToTray, Launched, Collision, Action1,
           Matched, Expired, Action2, Death, Action3)

// Sounds of which any one may be played.
struct ClipCollection {
  std::vector<Asset<SoundClip>> Clips;
  float Volume = 0.8f;

  Asset<SoundClip> RandomClip() const;  // none if there are none
};
FIELDS(ClipCollection, Clips, Volume)

using SfxCollection = EngineSerializedDictionary<BubbleSfxSlot, ClipCollection>;

struct BubbleConfig {
  BubbleType Type = BubbleType::Normal;
  SfxCollection Sfx;
  CatwalkCollection Catwalk;
};
FIELDS(BubbleConfig, Type, Sfx, Catwalk)

}  // namespace client
