#pragma once

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

// A mark on a health bar, each so many hit points.
class HealthBarSegment : public Component {
 public:
  void Init(engine::Color color) { segmentImage->SetColor(color); }

 private:
  Ref<Image> segmentImage;

  friend FIELDS_OF(HealthBarSegment, Component, segmentImage)
};

}  // namespace client
