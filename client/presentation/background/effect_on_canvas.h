#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// On an effect that belongs to a page: it is drawn right before the canvas that the page stands on,
// wherever that one is sorted.
class EffectOnCanvas : public Component {
 public:
  void OnStarted() override;

 private:
  friend FIELDS_OF(EffectOnCanvas, Component)
};

}  // namespace client
