// Chance for all that is seen and heard: one generator, which a program in a window begins anew each
// time. What must come out the same however often it is asked throws dice of its own.
#pragma once

#include <cstdint>

namespace engine {

class Dice {
 public:
  explicit Dice(uint64_t seed) : state(seed) {}

  uint32_t Bits();
  // From 0 to 1, both included.
  float Value() { return static_cast<float>(static_cast<double>(Bits()) / 4294967295.0); }
  float Range(float low, float high) { return low + (high - low) * Value(); }

 private:
  uint64_t state;
};

class Random {
 public:
  static void Seed(uint64_t seed);

  static uint32_t Bits();
  // From 0 to 1, both included.
  static float Value();
  static float Range(float low, float high) { return low + (high - low) * Value(); }
  // From low to high, both included.
  static int Int(int low, int high);
};

}  // namespace engine
