/*
 * Shakes the game's camera: a trigger finds the shake through the rig as it starts, and passes
 * factors for duration and strength.
 */
#include "client/presentation/camera/camera_shake.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(CameraShake)
REGISTER_TYPE(CameraShakeTrigger)

Tween CameraShake::BuildTweenInternal(float durationFactor, float strengthFactor) {
  CompleteTweens(&Object(), Calls::Skip);
  // With the default fields, factors of 2 and 0.5 give 1 second at a strength of 0.25.
  return ShakePosition(Object(), One * (ShakeStrength * strengthFactor),
                       ShakeDuration * durationFactor,
                       {.Vibrato = ShakeVibrato, .FadesOut = ShakeFadeout});
}

void CameraShakeTrigger::OnStarted() {
  // Null once the rig has been disposed of.
  if (CameraShake* shake = ServiceLocator::CameraRig().GameCameraShake())
    shake->Shake(DurationFactor, StrengthFactor);
}

}  // namespace client
