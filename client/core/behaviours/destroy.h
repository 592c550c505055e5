#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// Destroys its object after a while; with 0 seconds it never shows.
class Destroy : public Component {
 public:
  float Duration = 0;  // scaled seconds

  void OnCreated() override;
  void Update() override;

 private:
  float time = 0;

  friend FIELDS_OF(Destroy, Component, Duration)
};

}  // namespace client
