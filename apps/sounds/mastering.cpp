#include "apps/sounds/mastering.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "apps/sounds/instrument.h"

namespace sounds {
namespace {

constexpr float Ceiling = 0.89f;  // a decibel below full scale
constexpr float Knee = 0.6f;      // up to here nothing is bent

struct Biquad {
  double B0, B1, B2, A1, A2;
  double z1 = 0, z2 = 0;

  double Next(double in) {
    const double out = B0 * in + z1;
    z1 = B1 * in - A1 * out + z2;
    z2 = B2 * in - A2 * out;
    return out;
  }
};

// The ear's weighting, as broadcasters measure it: the head lifts the highs, the lowest bass hardly
// counts.
Biquad HeadShelf() {
  const double k = std::tan(std::numbers::pi * 1681.97445 / SampleRate);
  const double q = 0.70717524, high = std::pow(10, 3.99984385 / 20),
               band = std::pow(high, 0.49966677);
  const double a0 = 1 + k / q + k * k;
  return {(high + band * k / q + k * k) / a0, 2 * (k * k - high) / a0,
          (high - band * k / q + k * k) / a0, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}
Biquad BassCut() {
  const double k = std::tan(std::numbers::pi * 38.1354709 / SampleRate);
  const double q = 0.50032704;
  const double a0 = 1 + k / q + k * k;
  return {1, -2, 1, 2 * (k * k - 1) / a0, (1 - k / q + k * k) / a0};
}

// What stands still or moves too slowly to be heard would only cost room, and click at the ends.
void RemoveDrift(std::vector<float>& samples, bool loop) {
  constexpr float Speed = 0.003f;  // 20 Hz
  float drift = 0;
  if (loop)
    for (const float sample : samples) drift += Speed * (sample - drift);
  for (float& sample : samples) {
    drift += Speed * (sample - drift);
    sample -= drift;
  }
}

float RoundOff(float sample) {
  const float over = (std::abs(sample) - Knee) / (Ceiling - Knee);
  if (over <= 0) return sample;
  return std::copysign(Knee + (Ceiling - Knee) * over / (1 + over), sample);
}

}  // namespace

double Loudness(const Stereo& sound, bool loop) {
  const size_t count = sound.Left.size();
  std::vector<double> power(count + 1);  // up to each sample
  for (const auto* side : {&sound.Left, &sound.Right}) {
    Biquad head = HeadShelf(), bass = BassCut();
    double sum = 0;
    for (size_t i = 0; i < count; ++i) {
      const double heard = bass.Next(head.Next((*side)[i]));
      sum += heard * heard;
      power[i + 1] += sum;
    }
  }
  double mean = power[count] / static_cast<double>(count);
  if (!loop) {
    constexpr size_t Window = SampleRate / 5;
    double loudest = 0;
    for (size_t i = 0; i <= count; ++i)
      loudest = std::max(loudest, power[i] - power[i > Window ? i - Window : 0]);
    mean = loudest / Window;
  }
  return 10 * std::log10(mean + 1e-12) - 0.691;
}

void Master(Stereo& sound, bool loop, double loudness) {
  RemoveDrift(sound.Left, loop);
  RemoveDrift(sound.Right, loop);
  const auto gain = static_cast<float>(std::pow(10, (loudness - Loudness(sound, loop)) / 20));
  for (auto* side : {&sound.Left, &sound.Right})
    for (float& sample : *side) sample = RoundOff(gain * sample);
}

}  // namespace sounds
