#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

// Says what opens the road, while it is locked.
class BrawlLockedView : public Component {
 public:
  void OnStarted() override;

 private:
  Ref<Label> lockedText;
  std::string textFormat = "{0}";

  friend FIELDS_OF(BrawlLockedView, Component, lockedText, textFormat)
};

}  // namespace client
