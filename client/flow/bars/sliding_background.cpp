/*
 * Slides and resizes the plate together, or puts it there at once if instant. The anchored
 * position is flat, so position.Z is not used.
 */
#include "client/flow/bars/sliding_background.h"

#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(SlidingBackground)

void SlidingBackground::SlideTo(Vector2 targetSize, Vector3 position, bool instant) {
  KillTweens(&Rect());
  Tween size = SizeTo(Rect(), targetSize, Duration);
  Tween place = MoveAnchoredTo(Rect(), {position.X, position.Y}, Duration);
  if (!instant) return;
  size.Complete();
  place.Complete();
}

}  // namespace client
