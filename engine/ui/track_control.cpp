/*
 * Turns pointer positions into a place from 0 to 1 for a handle, and such a place back into the
 * handle's anchors. A press sets the grip, which later drags subtract; the new place goes to
 * OnMoved, and the handle itself moves only through PlaceHandle.
 */
#include "engine/ui/track_control.h"

#include "engine/scene/type.h"
#include "engine/ui/hit.h"

namespace engine {

void TrackControl::PlaceHandle(float length, float place) {
  handleLength = Clamp01(length);
  handlePlace = Clamp01(place);
  if (!Handle) return;
  Vector2 low = Handle->AnchorLow();
  Vector2 high = Handle->AnchorHigh();
  // The handle can travel only over what it doesn't cover: with length 0.2 and place 0.5 it spans
  // 0.4 to 0.6.
  low[axis] = handlePlace * (1 - handleLength);
  high[axis] = low[axis] + handleLength;
  if (low != Handle->AnchorLow() || high != Handle->AnchorHigh()) Handle->SetAnchors(low, high);
}

std::optional<float> TrackControl::pointerOnTrack(const PointerEvent& event) const {
  const UiObject* track = Handle ? Handle->ParentRect() : nullptr;
  if (!track || track->Size()[axis] <= 0) return std::nullopt;
  const std::optional<Vector2> point = PointOn(*track, event.Position);
  if (!point) return std::nullopt;
  return ((*point)[axis] - track->Rect().Min[axis]) / track->Size()[axis];
}

void TrackControl::OnPointerDown(const PointerEvent& event) {
  Selectable::OnPointerDown(event);
  const std::optional<float> pointer = pointerOnTrack(event);
  // Where there is a pointer there is a Handle, too, so it can be followed below.
  if (!pointer || !IsInteractable()) return;
  // Taken by its handle it doesn't jump; elsewhere the handle comes to the pointer.
  const std::optional<Vector2> onHandle = PointOn(*Handle, event.Position);
  const bool isOnHandle = onHandle && Handle->Rect().Contains(*onHandle);
  grip = isOnHandle ? *pointer - handlePlace * (1 - handleLength) : handleLength / 2;
  if (!isOnHandle) move(event);
}

void TrackControl::OnDrag(const PointerEvent& event) {
  if (IsInteractable()) move(event);
}

void TrackControl::move(const PointerEvent& event) {
  const std::optional<float> pointer = pointerOnTrack(event);
  // The inverse of PlaceHandle: pointer 0.5, grip 0.1 and length 0.2 give 0.4 / 0.8 = 0.5. A
  // handle as long as its track would divide by zero.
  if (pointer && handleLength < 1) OnMoved(Clamp01((*pointer - grip) / (1 - handleLength)));
}

}  // namespace engine
