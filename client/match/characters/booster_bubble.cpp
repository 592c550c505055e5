/*
 * Lets a booster's effects outlive its bubble by a set delay.
 */
#include "client/match/characters/booster_bubble.h"

#include "client/core/util/generic_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BoosterBubble)

void BoosterBubble::OnPreDispose() {
  if (!Booster) return;
  for (const Ref<SceneObject>& effect : Booster->Effects) {
    if (!effect) continue;
    // Cut loose first, since a child would go down with the bubble; it keeps its place in the
    // world.
    effect->SetParent(nullptr, Keep::WorldPlace);
    GenericExtensions::ToggleAllParticleEmitters(*effect, false);  // what flies, flies on
    effect->Destroy(GlobalEffectDeathDelay);
  }
}

}  // namespace client
