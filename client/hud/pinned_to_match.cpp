/*
 * Projects a place in the match to the screen after each update, and puts this control there at a
 * matching size.
 */
#include "client/hud/pinned_to_match.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace client {

REGISTER_TYPE(PinnedToMatch)

void PinnedToMatch::AfterUpdate() {
  const Camera& game = *ServiceLocator::CameraRig().Game();
  const auto& canvas = *Object().FindInParents<Canvas>();
  const Vector3 place = Place->WorldPosition();
  const Vector2 seen = game.WorldToScreen(place).XY();
  // Pixels that one unit of the place spans. At 200, with 2 pixels to a canvas unit and 100 units
  // per bubble, the scale is 200 / 2 / 100 = 1.
  const float unit = (game.WorldToScreen(Place->ToWorld(Right)).XY() - seen).Length();
  const Vector2 fromCorner = seen / canvas.PixelsPerUnit();
  Rect().SetAnchors({}, {});
  Rect().SetAnchoredPosition(fromCorner);
  Object().SetScale(One * (unit / canvas.PixelsPerUnit() / UnitsPerBubble));
}

}  // namespace client
