/*
 * At its start, takes the notch's height on its canvas for its own rectangle and for a layout
 * element above it.
 */
#include "client/presentation/background/notch_cover.h"

#include "client/presentation/camera/device_utils.h"
#include "engine/scene/type.h"
#include "engine/ui/layout_element.h"

namespace client {

REGISTER_TYPE(NotchCover)

void NotchCover::OnStarted() {
  const Ref<Canvas> canvas = Object().FindInParents<Canvas>();
  const float height = DeviceUtils::NotchHeight(*canvas);
  Rect().SetSize(1, height);
  // Lets a layout keep that much room; the preferred width stays.
  if (auto* element = Object().FindInParents<LayoutElement>())
    element->SetPreferred({element->Preferred().X, height});
}

}  // namespace client
