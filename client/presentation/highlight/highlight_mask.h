#pragma once

#include "client/presentation/i_highlight_service.h"
#include "engine/draw/image.h"

namespace client {

// The marked area, which stays bright: its shape is cut out of the darkness.
class HighlightMask : public Component {
 public:
  void ApplyMask(const HighlightDefinition& definition);  // whose position is one of the UI's space
  void ClearMask();

 private:
  void LimitMaskLocalZ();

  Ref<Image> maskImage;

  friend FIELDS_OF(HighlightMask, Component, maskImage)
};

}  // namespace client
