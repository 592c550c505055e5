#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Opens the road where rewards wait on it. No template has one.
class RoadsProgressListener : public Component {
 public:
  void OnStarted() override;

 private:
  friend FIELDS_OF(RoadsProgressListener, Component)
};

}  // namespace client
