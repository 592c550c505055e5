#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Lets a figure grow with the rectangle that it stands in.
class UIModelScaler : public Component {
 public:
  float BaseHeight = 0;  // of the rectangle, at which the figure has its own size

  void AfterUpdate() override;

 private:
  friend FIELDS_OF(UIModelScaler, Component, BaseHeight)
};

}  // namespace client
