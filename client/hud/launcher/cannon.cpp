/*
 * Eases the barrel towards rest or towards its wound-up shape, one step per call.
 */
#include "client/hud/launcher/cannon.h"

#include "engine/scene/type.h"
#include "engine/time/clock.h"

namespace client {

REGISTER_TYPE(Cannon)

void Cannon::ResetPositionAndRotation() {
  // With frames of 0.02 s and a speed of 5, each step covers a tenth of what is left. The clamp
  // keeps a long frame from overshooting.
  const float t = Clamp01(Time::Delta() * ResetAnimSpeed);
  RotationPivot->SetWorldRotation(Slerp(RotationPivot->WorldRotation(), {}, t));
  MoveTowards(One, {}, t);
}

void Cannon::SetPullbackProgress(float p) {
  MoveTowards(One - p * WindUpScale, p * WindUpOffset, Clamp01(Time::Delta() * WindUpAnimSpeed));
}

void Cannon::MoveTowards(Vector3 scale, Vector3 position, float t) {
  ScalePivot->SetScale(Lerp(ScalePivot->Scale(), scale, t));
  VerticalPivot->SetPosition(Lerp(VerticalPivot->Position(), position, t));
}

}  // namespace client
