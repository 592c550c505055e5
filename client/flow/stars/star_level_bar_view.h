#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// A star's level, and how far it is to the next one.
class StarLevelBarView : public Component {
 public:
  void Set(int experience, int maxExperience, int level);

 private:
  Ref<Image> progressFillImage;
  Ref<Label> progressText, levelText;
  std::string progressTextFormat = "{0}/{1}";

  friend FIELDS_OF(StarLevelBarView, Component, progressFillImage, progressText, levelText,
                   progressTextFormat)
};

}  // namespace client
