/*
 * Makes random ids in the form of a version 4 UUID.
 */
#include "client/core/util/guid.h"

#include <cstdio>
#include <random>

namespace client {

std::string NewGuid() {
  std::random_device chance;
  const auto next = [&] { return static_cast<unsigned>(chance()); };
  // 32 digits, 4 hyphens and the closing zero.
  char text[37];
  // The fixed 4 is the version. 0x8000 over 14 random bits makes the fourth group begin with 8, 9,
  // a or b, the variant.
  std::snprintf(text, sizeof text, "%08x-%04x-4%03x-%04x-%08x%04x", next(), next() & 0xFFFF,
                next() & 0xFFF, 0x8000 | (next() & 0x3FFF), next(), next() & 0xFFFF);
  return text;
}

}  // namespace client
