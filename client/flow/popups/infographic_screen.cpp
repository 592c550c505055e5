/*
 * Lets the base screen finish showing, then runs the caller's callback and only after it starts
 * the pictures' animation.
 */
#include "client/flow/popups/infographic_screen.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(InfographicScreen)

void InfographicScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, [this, onComplete = std::move(onComplete)] {
    if (onComplete) onComplete();
    animator->SetBool(showAnimationParam, true);
  });
}

}  // namespace client
