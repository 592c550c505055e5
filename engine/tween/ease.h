// How a movement gains and loses speed. The numbers are those of authored data.
#pragma once

#include "base/fields.h"
#include "engine/math/curve.h"

namespace engine {

// clang-format off
enum class Ease {
  Unset,  // as OutQuad
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InElastic, OutElastic, InOutElastic,
  InBack, OutBack, InOutBack,
  InBounce, OutBounce, InOutBounce,
  Flash, InFlash, OutFlash, InOutFlash,
};
// clang-format on
ENUM_NAMES(Ease, Unset, Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic,
           OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
           InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InElastic, OutElastic,
           InOutElastic, InBack, OutBack, InOutBack, InBounce, OutBounce, InOutBounce, Flash,
           InFlash, OutFlash, InOutFlash)

// How far a movement is at t from 0 to 1; exactly 0 and 1 at the ends. The overshoot is how far
// Back goes beyond, and how often Flash flashes.
float Eased(Ease ease, float t, float overshoot = 1.70158f);
// By an authored curve, which may go anywhere. An empty one is as OutQuad.
float Eased(const Curve& curve, float t);

}  // namespace engine
