// Effects at the lowest row that bubbles may stand in.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "lockstep/math/fixed_vector.h"

namespace client {

// A shot has landed below it.
class BubbleHitIllegalRowEffect : public Component {
 public:
  void Init(lockstep::FixedVector2 bubblePosition);

 private:
  friend FIELDS_OF(BubbleHitIllegalRowEffect, Component)
};

// What stood below it has fallen.
class ExcessRowsDetachedEffect : public Component {
 public:
  void Init();

 private:
  friend FIELDS_OF(ExcessRowsDetachedEffect, Component)
};

}  // namespace client
