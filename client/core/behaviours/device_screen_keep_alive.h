#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// As long as there is one of these, the screen doesn't go dark.
class DeviceScreenKeepAlive : public Component {
 public:
  void OnCreated() override;
  void OnDestroyed() override;

 private:
  // They overlap when the app restarts.
  static inline int living = 0;

  friend FIELDS_OF(DeviceScreenKeepAlive, Component)
};

}  // namespace client
