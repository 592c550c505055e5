#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// For the rectangle that holds the controls of a page: over the whole parent, but for what is
// covered of the screen on the left, on the right and below. DodgeNotch looks after the top.
class SafeSides : public Component {
 public:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  void fit();

  friend FIELDS_OF(SafeSides, Component)
};

}  // namespace client
