/*
 * Kills the tweens of the component and of its object upon destruction.
 */
#include "client/match/views/bubble.h"

#include "engine/scene/type.h"
#include "engine/tween/tween.h"

namespace client::Bubbles {

REGISTER_TYPE(Bubble)

void Bubble::OnDestroyed() {
  KillTweens(this);
  KillTweens(&Object());
}

}  // namespace client::Bubbles
