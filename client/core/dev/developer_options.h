#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// What stands below it, players never get to see.
class DeveloperOptions : public Component {
 public:
  static bool ShouldEnableDeveloperOptions() { return false; }

  void OnStarted() override;

 private:
  friend FIELDS_OF(DeveloperOptions, Component)
};

}  // namespace client
