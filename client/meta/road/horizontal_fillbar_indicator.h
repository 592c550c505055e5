#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// A label that rides on the end of a bar's fill.
class HorizontalFillbarIndicator : public Component {
 public:
  void Init(const std::string& value) { text->SetText(value); }

  void OnEnabled() override { Update(); }
  void Update() override;

 private:
  Ref<Label> text;
  Ref<Image> fillbar;
  float minLeftPosition = 0;

  friend FIELDS_OF(HorizontalFillbarIndicator, Component, text, fillbar, minLeftPosition)
};

}  // namespace client
