/*
 * Works out the samples of one Tone as a Layer describes it. Play goes forward in short blocks:
 * for each it sets pitch, modulation, filter and the level to reach, then runs oscillators and
 * filter sample by sample. Phases are 32-bit numbers whose overflow is the step into the next
 * cycle, so they lose no precision however long a tone lasts. An endless tone takes the same path
 * twice, with its envelopes at rest, and only the second pass is kept.
 */
#include "apps/sounds/instrument.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "base/error.h"

namespace sounds {
namespace {

// Volume, pitch and filter are worked out once for so many samples.
constexpr size_t BlockSize = 16;

// A phase is a whole number that wraps around after one cycle.
constexpr double Cycle = 4294967296.0;

// Going through a signed 64-bit number lets negative and large values wrap: -0.25 becomes
// 0xC0000000, the same place as 0.75.
uint32_t ToPhase(double cycles) {
  return static_cast<uint32_t>(static_cast<int64_t>(std::llround(cycles * Cycle)));
}

// Several times quicker than the library's, and the same to the last bit on every machine.
float Sine(uint32_t phase) {
  // Read as signed, the phase runs from -1 to 1 in half cycles. What lies beyond a quarter cycle
  // is mirrored, 0.75 to 0.25, where the sine is the same; the polynomial only has to fit from
  // -0.5 to 0.5.
  float x = static_cast<float>(static_cast<int32_t>(phase)) * (1 / 2147483648.0f);
  if (std::abs(x) > 0.5f) x = std::copysign(1.0f, x) - x;
  const float y = x * x;
  return x *
         (3.1415927f + y * (-5.1677128f + y * (2.5501640f + y * (-0.5992645f + y * 0.0821459f))));
}

// Rounds off the step of a saw or square, which would sound harsh otherwise.
float StepCorrection(float t, float dt) {
  // Changes only the samples within one step of the jump at t = 0. There the result is -1, which
  // puts a saw at 2 * 0 - 1 + 1 = 0, halfway through its jump; at a distance of dt it has faded to
  // 0.
  if (t < dt) {
    t /= dt;
    return t + t - t * t - 1;
  }
  if (t > 1 - dt) {
    t = (t - 1) / dt;
    return t * t + t + t + 1;
  }
  return 0;
}

float Wave(Waveform wave, uint32_t phase, uint32_t step) {
  const auto part = [](uint32_t p) { return static_cast<float>(p) * (1 / 4294967296.0f); };
  const float t = part(phase);
  const float dt = part(step);
  switch (wave) {
    case Waveform::Sine:
      return Sine(phase);
    case Waveform::Triangle:
      // The quarter cycle added makes it start at 0 and rise, like the sine.
      return 1 - 4 * std::abs(part(phase + 0x40000000u) - 0.5f);
    case Waveform::Saw:
      return 2 * t - 1 - StepCorrection(t, dt);
    case Waveform::Square:
      // A square jumps up at 0 and down at half a cycle, so the second correction is shifted by
      // half and has the opposite sign.
      return (t < 0.5f ? 1.0f : -1.0f) + StepCorrection(t, dt) -
             StepCorrection(part(phase + 0x80000000u), dt);
    case Waveform::Noise:
      break;
  }
  return 0;
}

struct Oscillator {
  uint32_t Phase = 0;
  uint32_t Step = 0;
  // Takes the Phase that the oscillator was made with, so it must be declared after it.
  uint32_t Start = Phase;
  uint32_t Correction = 0;

  void Set(double hertz) { Step = ToPhase(hertz / SampleRate) + Correction; }
  // From now on, so many samples bring the phase back to where it is.
  void Close(size_t samples) {
    // As a signed number this is the shorter way back, at most half a cycle. At 440.25 Hz, 44100
    // samples end a quarter cycle too far, and each later step becomes 24348 units smaller.
    const auto missed = static_cast<int32_t>(Phase - Start);
    Correction = ToPhase(-(missed / Cycle) / static_cast<double>(samples));
  }
};

// After the duration 2^-10 is left, about a thousandth. A duration of 0 means that the fade is
// already over.
double Fade(double time, double duration) {
  return duration > 0 ? std::exp2(-10 * time / duration) : 0;
}

// A filter that stays calm when its frequency is moved quickly.
struct StateFilter {
  FilterKind Kind;
  float g = 0, k = 1, scale = 1, low = 0, band = 0;

  void Set(double hertz, double sharpness) {
    // The tangent below grows without bound towards half the sample rate.
    hertz = std::clamp(hertz, 10.0, 0.45 * SampleRate);
    g = static_cast<float>(std::tan(std::numbers::pi * hertz / SampleRate));
    k = static_cast<float>(1 / sharpness);
    scale = 1 / (1 + g * (g + k));
  }
  float Next(float in) {
    const float high = (in - (g + k) * band - low) * scale;
    const float newBand = g * high + band;
    const float newLow = g * newBand + low;
    // Between samples low and band hold the state of the two integrators, not the outputs, so both
    // must be updated after newBand and newLow are known.
    band = g * high + newBand;
    low = g * newBand + newLow;
    switch (Kind) {
      case FilterKind::LowPass:
        return newLow;
      case FilterKind::BandPass:
        return k * newBand;
      case FilterKind::HighPass:
        return high;
    }
    return 0;
  }
};

// The decay runs from the very start, also during the attack. Halfway through the release a
// quarter of the level is left.
double LevelAt(const Layer& layer, double time, double held) {
  double level = layer.Sustain + (1 - layer.Sustain) * Fade(time, layer.Decay);
  if (time < layer.Attack) {
    const double x = time / layer.Attack;
    level *= x * x * (3 - 2 * x);
  }
  if (time > held) {
    const double left = std::max(0.0, 1 - (time - held) / layer.Release);
    level *= left * left;
  }
  return level;
}

double LastingSeconds(const Layer& layer, double held) {
  const double released = held + layer.Release;
  // After 1.4 times its decay a layer without Sustain is down to 2^-14, about -84 dB; computing
  // more would be wasted.
  const double inaudible = layer.Attack + 1.4 * layer.Decay;
  return layer.Sustain > 0 ? released : std::min(released, inaudible);
}

}  // namespace

void Filter::OnRead() const {
  // Play divides by these and raises their ratio to a power. Put this way round, the test also
  // refuses NaN.
  if (!(From > 0 && To > 0 && Sharpness > 0))
    throw base::Error("From, To and Sharpness must be above 0");
}

void Crowd::OnRead() const {
  if (Count < 1 || Count > 100) throw base::Error("Count must be from 1 to 100");
}

float Chance(uint32_t seed, uint32_t index) {
  uint32_t x = index * 0x9E3779B9u ^ (seed + 0x7F4A7C15u) * 0x85EBCA6Bu;
  x = (x ^ x >> 16) * 0x7FEB352Du;
  x = (x ^ x >> 15) * 0x846CA68Bu;
  // The upper 24 bits fit a float exactly, so the result can be 0 but never reaches 1.
  return static_cast<float>((x ^ x >> 16) >> 8) * (1 / 16777216.0f);
}

std::vector<float> Play(const Layer& layer, const Tone& tone) {
  // An endless tone is played twice and heard from the second time on: by then its filter has
  // settled, and it is known by how much its phases miss the whole cycles that close the loop.
  const size_t loop = tone.Endless;
  const size_t count =
      loop > 0 ? 2 * loop
               : static_cast<size_t>(std::ceil(LastingSeconds(layer, tone.Seconds) * SampleRate));
  std::vector<float> samples(count);

  Oscillator carrier{layer.Crowd ? ToPhase(Chance(tone.Seed, 0)) : 0};
  Oscillator modulator;
  StateFilter filter{layer.Filter ? layer.Filter->Kind : FilterKind::LowPass};
  float level = loop > 0 ? static_cast<float>(layer.Sustain) : 0;
  for (size_t start = 0, end = 0; start < count; start = end) {
    // A block also ends where the second pass begins, so that the phases are measured at exactly
    // that sample: with a loop of 100 the blocks are 96 to 100, then 100 to 116.
    end = std::min({start + BlockSize, count, start < loop ? loop : count});
    const double now = static_cast<double>(start) / SampleRate;
    const double time = loop > 0 ? 1e6 : now;  // all that moves has arrived
    // Must come before Set, which adds the correction to the step.
    if (start > 0 && start == loop) {
      carrier.Close(loop);
      modulator.Close(loop);
    }

    double target = loop > 0 ? layer.Sustain
                             : LevelAt(layer, static_cast<double>(end) / SampleRate, tone.Seconds);
    double semitones = layer.Bend * Fade(time, layer.BendTime);
    if (layer.Wobble) {
      double cycles = layer.Wobble->Rate * now;
      if (loop > 0) {
        const double seconds = static_cast<double>(loop) / SampleRate;
        // Rounded to whole swings, so that the wobble closes too: a rate of 5 over 2.25 seconds
        // gives 11 swings instead of 11.25.
        cycles = std::round(layer.Wobble->Rate * seconds) * now / seconds;
      }
      const float swing = Sine(ToPhase(cycles));
      semitones += layer.Wobble->Cents / 100 * swing;
      target *= 1 - layer.Wobble->Volume * (0.5 + 0.5 * swing);
    }
    const double slide = loop > 0 ? 0 : std::min(1.0, now / tone.Seconds);
    // Slides evenly in semitones: from 220 to 440 Hz it passes 311 halfway, and it stays at To
    // during the release.
    const double note = tone.From * std::pow(tone.To / tone.From, slide);
    const double hertz = note * layer.Ratio * std::exp2(semitones / 12);
    carrier.Set(hertz);

    float depth = 0;
    if (const auto& modulation = layer.Modulation) {
      modulator.Set(hertz * modulation->Ratio);
      const double fade = modulation->Decay > 0 ? Fade(time, modulation->Decay) : 1;
      // Depth is in radians; a full turn of 2 pi becomes one Cycle.
      depth = static_cast<float>(modulation->Depth * fade / (2 * std::numbers::pi) * Cycle);
    }
    if (const auto& moving = layer.Filter) {
      const double cutoff =
          moving->To * std::pow(moving->From / moving->To, Fade(time, moving->Time));
      filter.Set(moving->Follow ? cutoff * note : cutoff, moving->Sharpness);
    }

    // The level goes to its target in a straight line, as a jump at each block would be heard.
    const float levelStep = (static_cast<float>(target) - level) / static_cast<float>(end - start);
    for (size_t i = start; i < end; ++i) {
      float value;
      if (layer.Wave == Waveform::Noise) {
        // Both passes get the same noise, so the last sample is followed by the one that really
        // came next.
        const size_t index = loop > 0 ? i % loop : i;
        value = 2 * Chance(tone.Seed, static_cast<uint32_t>(index)) - 1;
      } else if (depth != 0) {
        const auto bend = static_cast<int64_t>(depth * Sine(modulator.Phase));
        value = Sine(carrier.Phase + static_cast<uint32_t>(bend));
      } else {
        value = Wave(layer.Wave, carrier.Phase, carrier.Step);
      }
      carrier.Phase += carrier.Step;
      modulator.Phase += modulator.Step;
      if (layer.Filter) value = filter.Next(value);
      level += levelStep;
      samples[i] = value * level;
    }
  }
  // Drops the first pass of an endless tone; for others loop is 0 and nothing goes.
  samples.erase(samples.begin(), samples.begin() + static_cast<std::ptrdiff_t>(loop));
  return samples;
}

}  // namespace sounds
