#pragma once

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

// The moving edge of a fill that grows upwards.
class ProgressEdgeAnimation : public Component {
 public:
  Ref<UiObject> HeightParent;  // its height is the way of the edge

  // From 0 at the bottom to 1 at the top.
  void UpdatePosition(float factor);
  float GetTargetYPosition(float factor) const { return HeightParent->Size().Y * factor; }
  void Play();
  void Stop(bool isInstant);
  Vector3 GetProgressEdgePosition() const { return slidingIndicator->Object().WorldPosition(); }

  void OnCreated() override { defaultColor = slidingIndicator->Color(); }

 private:
  Ref<Image> slidingIndicator;
  float fullAlpha = 0.5f;
  float flashDuration = 0.2f;
  Color defaultColor;

  friend FIELDS_OF(ProgressEdgeAnimation, Component, HeightParent, slidingIndicator, fullAlpha,
                   flashDuration)
};

}  // namespace client
