#pragma once

#include <vector>

#include "client/names.h"
#include "engine/device/device.h"
#include "engine/scene/component.h"

namespace client {

// Its object exists on these platforms only.
class PlatformDependant : public Component {
 public:
  std::vector<Platform> SupportedPlatforms;

  void OnCreated() override;

 private:
  friend FIELDS_OF(PlatformDependant, Component, SupportedPlatforms)
};

}  // namespace client
