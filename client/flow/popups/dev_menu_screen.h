#pragma once

#include <functional>

#include "engine/data/asset.h"

namespace client {

struct DevMenuConfig;

// The developers' menu.
class DevMenuScreen {
 public:
  struct Properties {
    engine::Asset<DevMenuConfig> Config;
    std::function<void()> OnHideCallback;
  };
};

}  // namespace client
