#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"
#include "lockstep/frame/handles.h"

namespace client {

// A player's new multiplier flies to the scoreboard. How, and its end, is up to the behaviours of
// flying scores beside it.
class MultiplierEffect : public Component {
 public:
  void Init(lockstep::PlayerHandle newScoreOwner, int multiplier, Color labelColor,
            Vector3 position);
  void OnDestroyed() override;

 private:
  Ref<Label> label;
  std::string labelFormat = "x{0}";
  float labelInitialScale = 1;
  lockstep::PlayerHandle scoreOwner;

  friend FIELDS_OF(MultiplierEffect, Component, label, labelFormat, labelInitialScale)
};

}  // namespace client
