/*
 * Finds the shared click in the sound service's data and plays it with the caller's options.
 */
#include "client/presentation/buttons/click_sound.h"

#include "client/core/services/service_locator.h"

namespace client {

void PlayClickSound(const SfxOptions& options) {
  if (!ServiceLocator::ServicesController) return;
  ISfxService& sounds = ServiceLocator::SfxService();
  sounds.Play(sounds.SfxData().Common.UIClick, options);
}

}  // namespace client
