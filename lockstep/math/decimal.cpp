#include "lockstep/math/decimal.h"

namespace lockstep {

std::string DecimalText(int64_t raw) {
  const bool negative = raw < 0;
  const auto bits = static_cast<uint64_t>(raw);
  const uint64_t magnitude = negative ? -bits : bits, fraction = magnitude & 0xFFFF;

  std::string text = (negative ? "-" : "") + std::to_string(magnitude >> 16);
  // The least decimal that isn't below the number, with as many digits as keep it below the next.
  for (uint64_t scale = 10; fraction != 0; scale *= 10) {
    const uint64_t digits = (fraction * scale + 65535) / 65536;
    if (digits * 65536 / scale != fraction) continue;
    return text + "." + std::to_string(scale + digits).substr(1);  // the 1 in front keeps zeros
  }
  return text;
}

}  // namespace lockstep
