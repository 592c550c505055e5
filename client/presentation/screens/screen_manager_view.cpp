/*
 * Registers the view and its backdrop, and makes the backdrop block touches once Show is called.
 */
#include "client/presentation/screens/screen_manager_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(Modal)
REGISTER_TYPE(ScreenManagerView)

void Modal::Show(bool instant, Action onComplete) {
  Transitionable::Show(instant, std::move(onComplete));
  // Set after the base call, so it has the last word.
  canvasGroup->BlocksPointer = true;
}

}  // namespace client
