#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/text/label.h"

namespace client {

// Shows the frames in a second, smoothed over about 60 of them.
class FPSCounter : public Component {
 public:
  Ref<engine::Label> Label;

  void OnCreated() override;
  void Update() override;

 private:
  float fps = 60;

  friend FIELDS_OF(FPSCounter, Component, Label)
};

}  // namespace client
