/*
 * Shapes, places and sizes the marked area, and empties it again.
 */
#include "client/presentation/highlight/highlight_mask.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(HighlightMask)

void HighlightMask::ApplyMask(const HighlightDefinition& definition) {
  maskImage->SetSprite(definition.HighlightAreaShape);
  maskImage->Object().SetWorldPosition(Vector3(definition.HighlightAreaPosition));
  maskImage->Rect().SetSize(definition.HighlightAreaSizeDelta);
  LimitMaskLocalZ();
}

void HighlightMask::ClearMask() {
  maskImage->SetSprite({});
  maskImage->Rect().SetSize({0, 0});
  maskImage->Object().SetPosition({});
}

// The canvas stands at some distance from its camera.
void HighlightMask::LimitMaskLocalZ() {
  // Setting a world position can leave a depth relative to the parent. This keeps x and y and sets
  // the local z to 0, so it must come after the placing.
  maskImage->Object().SetPosition(Vector3(maskImage->Object().Position().XY()));
}

}  // namespace client
