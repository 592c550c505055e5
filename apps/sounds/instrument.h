// An instrument: a few layers of oscillators and noise that sound together. All times are in
// seconds; whatever fades is down to a thousandth (-60 dB) after its time.
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "base/fields.h"

namespace sounds {

constexpr int SampleRate = 44100;

enum class Waveform { Sine, Triangle, Saw, Square, Noise };
ENUM_NAMES(Waveform, Sine, Triangle, Saw, Square, Noise)

enum class FilterKind { LowPass, BandPass, HighPass };
ENUM_NAMES(FilterKind, LowPass, BandPass, HighPass)

// Its frequency moves from one to the other in the given time.
struct Filter {
  FilterKind Kind = FilterKind::LowPass;
  double From = 1000;
  double To = 1000;
  double Time = 0.1;
  double Sharpness = 0.7;  // above 1 it rings
  bool Follow = false;     // From and To are multiples of the note instead of hertz

  void OnRead() const;
};
FIELDS(Filter, Kind, From, To, Time, Sharpness, Follow)

// Bends the phase of a sine by another one: bells, electric pianos, machines.
struct Modulation {
  double Ratio = 1;
  double Depth = 1;
  double Decay = 0;  // 0: stays
};
FIELDS(Modulation, Ratio, Depth, Decay)

// A slow swing of pitch (in cents) and volume (0 to 1).
struct Wobble {
  double Rate = 5;
  double Cents = 0;
  double Volume = 0;
};
FIELDS(Wobble, Rate, Cents, Volume)

// Many play the same: out of tune, late, and apart from each other by up to this much.
struct Crowd {
  int Count = 1;
  double Cents = 0;
  double Late = 0;
  float Width = 0;

  void OnRead() const;
};
FIELDS(Crowd, Count, Cents, Late, Width)

struct Layer {
  Waveform Wave = Waveform::Sine;
  float Volume = 1;
  double Ratio = 1;  // of the note's frequency
  double Attack = 0.002;
  double Decay = 0.5;
  double Sustain = 0;  // the volume at which a held note stays
  double Release = 0.05;
  double Bend = 0;  // semitones above the note at its start
  double BendTime = 0.05;
  std::optional<sounds::Modulation> Modulation;
  std::optional<sounds::Wobble> Wobble;
  std::optional<sounds::Filter> Filter;
  std::optional<sounds::Crowd> Crowd;
};
FIELDS(Layer, Wave, Volume, Ratio, Attack, Decay, Sustain, Release, Bend, BendTime, Modulation,
       Wobble, Filter, Crowd)

struct Instrument {
  std::vector<Layer> Layers;
};
FIELDS(Instrument, Layers)

// One note of one layer's player.
struct Tone {
  double From;  // in hertz
  double To;
  double Seconds;
  uint32_t Seed;  // of its noise
  // For a note that sounds through a whole loop: the loop's length in samples. It has no beginning
  // and no end, and its last sample leads into its first.
  size_t Endless = 0;
};

// The samples of that tone, until it has faded.
std::vector<float> Play(const Layer& layer, const Tone& tone);

// A number between 0 and 1 that looks random and is always the same for the same arguments.
float Chance(uint32_t seed, uint32_t index);

}  // namespace sounds
