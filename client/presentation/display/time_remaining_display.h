#pragma once

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// A bar that shrinks with the time that is left.
class TimeRemainingDisplay : public Component {
 public:
  Ref<Image> FillImage;
  Ref<Label> Text;

  // Exactly 0 changes nothing.
  void SetValue(int64_t millisecondsLeft, int64_t outOf);

 private:
  friend FIELDS_OF(TimeRemainingDisplay, Component, FillImage, Text)
};

}  // namespace client
