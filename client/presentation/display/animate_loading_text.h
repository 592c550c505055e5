#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

// Shows one text after the other, and begins again.
class AnimateLoadingText : public Component {
 public:
  Ref<Label> StyledText;
  std::vector<std::string> Texts = {"Loading", "Loading.", "Loading..", "Loading..."};
  float StepDuration = 0.5f;

  void Update() override;

 private:
  float duration = 0;  // since the last step
  uint16_t step = 0;

  friend FIELDS_OF(AnimateLoadingText, Component, StyledText, Texts, StepDuration)
};

}  // namespace client
