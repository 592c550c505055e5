#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Beside a label: three dots come one after the other, again and again.
class AnimatedEllipsisText : public Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(AnimatedEllipsisText, Component)
};

}  // namespace client
