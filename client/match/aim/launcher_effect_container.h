#pragma once

#include <cstdint>

#include "base/fields.h"
#include "engine/data/asset.h"
#include "engine/scene/scene_object.h"

namespace client::Configs {

// An aiming effect that a kind of match may show. Of those that fit, the highest priority wins.
struct LauncherEffectContainer {
  engine::Asset<engine::SceneObject> LauncherObject;  // has a BaseLauncherEffect
  int32_t Priority = 0;
};
FIELDS(LauncherEffectContainer, LauncherObject, Priority)

}  // namespace client::Configs
