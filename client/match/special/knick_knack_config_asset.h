// A knick-knack as the player sees and hears it.
#pragma once

#include <vector>

#include "client/match/match_views.h"
#include "client/match/special/base_knick_knack_controller.h"
#include "engine/scene/scene_object.h"
#include "engine/sound/clip.h"
#include "simulation/schema/config/booster_config.h"

namespace client {

// Pairs a config of the simulation with the prefabs that show it, so the simulation's own data
// needs no engine types.
struct BaseKnickKnackConfigAsset : AssetHolder<simulation::BaseKnickKnackConfig> {
  Asset<KnickKnackButtonView> LocalPlayerTrayButtonPrefab;
  Asset<KnickKnackButtonView> RemotePlayerTrayButtonPrefab;
  Asset<BaseKnickKnackController> KnickKnackControllerPrefab;
};
FIELDS(BaseKnickKnackConfigAsset, LocalPlayerTrayButtonPrefab, RemotePlayerTrayButtonPrefab,
       KnickKnackControllerPrefab)

struct ScissorsKnickKnackConfigAsset : BaseKnickKnackConfigAsset {
  // ScissorsKnickKnackController::Init copies both sound fields, after a cast that needs this very
  // type.
  Asset<SoundClip> enterSfx;
  // Becomes the clips of one collection, which is played once for each cut event.
  std::vector<Asset<SoundClip>> cutSfxVariations;
};
FIELDS_OF(ScissorsKnickKnackConfigAsset, BaseKnickKnackConfigAsset, enterSfx, cutSfxVariations)

}  // namespace client
