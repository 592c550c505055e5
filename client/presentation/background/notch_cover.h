#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// As high as the screen's notch.
class NotchCover : public Component {
 public:
  void OnStarted() override;

 private:
  friend FIELDS_OF(NotchCover, Component)
};

}  // namespace client
