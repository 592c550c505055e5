/*
 * Draws all numbers of Random from one shared generator, so a seed fixes the sequence for all its
 * callers together.
 */
#include "engine/math/random.h"

namespace engine {
namespace {

Dice shared(1);

}  // namespace

// The generator SplitMix64: one word of state, good in all bits.
uint32_t Dice::Bits() {
  uint64_t z = state += 0x9E3779B97F4A7C15u;
  z = (z ^ (z >> 30)) * 0xBF58476D1CE4E5B9u;
  z = (z ^ (z >> 27)) * 0x94D049BB133111EBu;
  return static_cast<uint32_t>((z ^ (z >> 31)) >> 32);
}

void Random::Seed(uint64_t seed) { shared = Dice(seed); }
uint32_t Random::Bits() { return shared.Bits(); }
float Random::Value() { return shared.Value(); }

int Random::Int(int low, int high) {
  if (high <= low) return low;
  const uint64_t count = static_cast<uint64_t>(static_cast<int64_t>(high) - low) + 1;
  // From -1 to 1 count is 3; bits at half their range give 1, so the result is 0.
  return static_cast<int>(low + static_cast<int64_t>((Bits() * count) >> 32));
}

}  // namespace engine
