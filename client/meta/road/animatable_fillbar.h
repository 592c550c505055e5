#pragma once

#include "client/names.h"
#include "engine/draw/image.h"

namespace client {

// Two layers that fill from one end: what there is, and behind it what there will be.
class AnimatableFillbar : public Component {
 public:
  void SetForegroundFill(float fill) { foreground->SetFillAmount(fill); }
  void SetBackgroundFill(float fill) { background->SetFillAmount(fill); }
  // The layer behind flashes until Stop.
  void Play();
  void Stop();

  void OnCreated() override { backgroundColor = background->Color(); }

 private:
  Ref<Image> background, foreground;
  float flashDuration = 0.2f;
  Color backgroundColor;

  friend FIELDS_OF(AnimatableFillbar, Component, background, foreground, flashDuration)
};

}  // namespace client
