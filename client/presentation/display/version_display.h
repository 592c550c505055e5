#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Beside a label: the app's version, and the backend that it talks to.
class VersionDisplay : public Component {
 public:
  void OnCreated() override;

 private:
  friend FIELDS_OF(VersionDisplay, Component)
};

}  // namespace client
