#pragma once

#include "base/fields.h"
#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// While one of these runs, the player can touch things.
class UIEventSystem : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend FIELDS_OF(UIEventSystem, Component)
};

}  // namespace client
