/*
 * Shows the sprite for an extra move, or the one for a full tray, and keeps the former near the
 * middle of the screen. On failure the subtype isn't used as an index and the effect stays where
 * it was made.
 */
#include "client/match/effects/extra_move_effect.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/device/screen.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ExtraMoveEffect)

void ExtraMoveEffect::Init(int subType, bool success) {
  Sprite->SetSprite(success ? Sprites.at(static_cast<size_t>(subType)) : trayFullSprite);
  if (success) ApplyPositionConstraints(Object().WorldPosition() + Offset);
}

void ExtraMoveEffect::ApplyPositionConstraints(Vector3 pos) {
  const Camera* camera = ServiceLocator::CameraRig().Game();
  if (!camera) return;
  // Where the middle of the screen meets the plane in which the effect stands.
  const Ray middle = camera->RayThrough(camera->Size() / 2);
  // With the camera at Z -10 looking along +Z and the effect at Z 0, this goes 10 units along the
  // ray.
  const Vector3 center =
      middle.Origin + middle.Direction * ((pos.Z - middle.Origin.Z) / middle.Direction.Z);
  // With the centre at 0 and a constraint of 3, an X of 5 becomes 3. Constraints must not be
  // negative, or clamp is undefined.
  Object().SetWorldPosition({std::clamp(pos.X, center.X - Constraints.X, center.X + Constraints.X),
                             std::clamp(pos.Y, center.Y - Constraints.Y, center.Y + Constraints.Y),
                             pos.Z});
}

}  // namespace client
