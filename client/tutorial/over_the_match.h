// How the tutorial's speech bubbles and hints fit over matches on screens of all shapes.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"

namespace client {

// As large as the match is seen. So a way that is authored in a hint leads to the same thing of the
// match everywhere.
class SizedByMatch : public Component {
 public:
  void OnCreated() override;

 private:
  float UnitsPerBubble = 0.45f;  // that a bubble of the match is wide, in the hint's own units

  friend FIELDS_OF(SizedByMatch, Component, UnitsPerBubble)
};

// Over the middle of the scoreboard when there is no room above it: better than over half of it, and
// over bubbles.
class AboveScoreboard : public Component {
 public:
  void OnEnabled() override;

 private:
  friend FIELDS_OF(AboveScoreboard, Component)
};

}  // namespace client
