#include "engine/tween/ease.h"

#include <algorithm>
#include <cmath>

namespace engine {
namespace {

// How each family begins. Out is the same backwards, in-out is half of one and half of the other.
float In(int family, float t, float overshoot) {
  switch (family) {
    case 0:  // sine
      return 1 - std::cos(t * Pi / 2);
    case 1:  // quadratic to quintic
      return t * t;
    case 2:
      return t * t * t;
    case 3:
      return t * t * t * t;
    case 4:
      return t * t * t * t * t;
    case 5:  // exponential
      return std::pow(2.0f, 10 * (t - 1));
    case 6:  // circular
      return 1 - std::sqrt(1 - t * t);
    case 7: {  // elastic
      constexpr float period = 0.3f;
      return -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * Pi / period);
    }
    case 8:  // back
      return t * t * ((overshoot + 1) * t - overshoot);
    default: {  // bounce: four arcs, the last one of which is the way from the ground
      float u = 1 - t;
      float height = 0;
      if (u < 1 / 2.75f) return 1 - 7.5625f * u * u;
      if (u < 2 / 2.75f) {
        u -= 1.5f / 2.75f;
        height = 0.75f;
      } else if (u < 2.5f / 2.75f) {
        u -= 2.25f / 2.75f;
        height = 0.9375f;
      } else {
        u -= 2.625f / 2.75f;
        height = 0.984375f;
      }
      return 1 - (7.5625f * u * u + height);
    }
  }
}

// To and fro at an even speed, so often that it ends at 1.
float Flashing(Ease ease, float t, float count) {
  const float way = t * (2 * std::max(1.0f, std::round(count)) - 1);
  const float part = way - std::floor(way);
  const float wave = static_cast<int>(way) % 2 == 0 ? part : 1 - part;
  const float grown = wave * (ease == Ease::InOutFlash ? 2 * t : t);
  const float calmed = 1 - (1 - wave) * (ease == Ease::InOutFlash ? 2 - 2 * t : 1 - t);
  if (ease == Ease::Flash) return wave;
  if (ease == Ease::InFlash) return grown;
  if (ease == Ease::OutFlash) return calmed;
  return t < 0.5f ? grown : calmed;
}

}  // namespace

float Eased(Ease ease, float t, float overshoot) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  if (ease == Ease::Linear) return t;
  if (ease >= Ease::Flash && ease <= Ease::InOutFlash) return Flashing(ease, t, overshoot);
  if (ease < Ease::InSine || ease > Ease::InOutFlash) ease = Ease::OutQuad;
  const int number = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
  const int family = number / 3;
  if (number % 3 == 0) return In(family, t, overshoot);
  if (number % 3 == 1) return 1 - In(family, 1 - t, overshoot);
  if (ease == Ease::InOutBack)
    overshoot *= 1.525f;  // so that it goes as far beyond as the halves do
  return t < 0.5f ? In(family, 2 * t, overshoot) / 2 : 1 - In(family, 2 - 2 * t, overshoot) / 2;
}

float Eased(const Curve& curve, float t) {
  return curve.Keys.empty() ? Eased(Ease::OutQuad, t) : curve.At(t);
}

}  // namespace engine
