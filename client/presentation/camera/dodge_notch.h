#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Starts as much lower as the screen's notch is high.
class DodgeNotch : public Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(DodgeNotch, Component)
};

}  // namespace client
