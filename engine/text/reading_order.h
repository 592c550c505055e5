// Which parts of a text are read from the right: Arabic, Hebrew and others. Numbers within them,
// and words in other scripts, are not.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace engine {

// A level for each character. Odd ones are read from the right. The line as a whole is read from
// the left, unless nothing but right-to-left letters stands in it.
std::vector<uint8_t> ReadingLevels(std::span<const char32_t> text);

// The order from left to right in which pieces of these levels stand on a line.
std::vector<uint32_t> PlacesOnLine(std::span<const uint8_t> levels);

}  // namespace engine
