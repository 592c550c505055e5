/*
 * Plays its clips through the sound service whenever it is enabled. The service notes play times
 * by the collection's address, so the component has them forgotten when it is destroyed.
 */
#include "client/core/audio/sfx_component.h"

#include "client/core/audio/i_sfx_service.h"
#include "client/core/services/service_locator.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SfxComponent)

void SfxComponent::OnEnabled() {
  SoundSource* source = ServiceLocator::SfxService().Play(&clips, {.Debounce = debounceTime >= 0,
                                                                   .RandomPitch = randomizePitch,
                                                                   .PitchOffset = pitchOffset,
                                                                   .DebounceTime = debounceTime});
  // The service has set the collection's volume; this scales it.
  if (source) source->SetVolume(source->Volume() * volume);
}

void SfxComponent::OnDestroyed() {
  // The services may already be gone.
  if (ServiceLocator::ServicesController) ServiceLocator::SfxService().Forget(&clips);
}

}  // namespace client
