/*
 * Moves its rect down by the notch's height, once, as it is created; outside a Canvas it stays
 * where it was placed.
 */
#include "client/presentation/camera/dodge_notch.h"

#include "client/presentation/camera/device_utils.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DodgeNotch)

void DodgeNotch::OnCreated() {
  const auto* canvas = Object().FindInParents<Canvas>();
  if (!canvas) return;
  Rect().SetAnchoredPosition(Rect().AnchoredPosition() -
                             Vector2{0, DeviceUtils::NotchHeight(*canvas)});
}

}  // namespace client
