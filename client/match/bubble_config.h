// How one type of bubble looks, sounds and behaves on the screen: a file in assets/Bubbles/.
#pragma once

#include <string>
#include <vector>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/match/catwalk_collection.h"
#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/draw/sprite.h"
#include "engine/sound/clip.h"
#include "simulation/schema/enums.h"

namespace client {

class BoosterSplineAnimation;
class BubbleSelectionAnimationBase;
class LauncherController;
class TwoStepConfirmationPopup;

enum class EffectSlot { Death, Action1, Action2, Expired, Action3 };
ENUM_NAMES(EffectSlot, Death, Action1, Action2, Expired, Action3)

struct EffectBinding {
  EffectSlot Slot = EffectSlot::Death;
  Asset<SceneObject> Prefab;
};
FIELDS(EffectBinding, Slot, Prefab)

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
  simulation::LaunchType LaunchType = simulation::LaunchType::None;
  std::vector<Asset<SceneObject>> Prefabs;  // by colour
  std::vector<EffectBinding> Effects;
  Asset<Sprite> ScoreEffectIcon;
  SfxCollection Sfx;
  std::string SimpleName, Description, EditorCategory;
  bool IsBooster = false;
  Asset<LauncherController> LauncherControllerPrefab;            // while this type is loaded
  Asset<client::BoosterSplineAnimation> BoosterSplineAnimation;  // for ballistic launches
  Asset<BubbleSelectionAnimationBase> OverrideBubbleIntoLauncherSpline;
  Asset<TwoStepConfirmationPopup> OverrideTwoStepConfirmationPopup;
  bool InvertDominantColor = false;  // the first two colours swap for the second player
  CatwalkCollection Catwalk;
};
void ReadJson(base::JsonReader& reader, const base::Json& json, BubbleConfig& config);

// All of them.
struct BubbleConfigList {
  std::vector<Asset<BubbleConfig>> BubbleConfigs;
};
FIELDS(BubbleConfigList, BubbleConfigs)

}  // namespace client
