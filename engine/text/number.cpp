/*
 * Writes an integer with its digits in groups of three, counted from the right.
 */
#include "engine/text/number.h"

#include "engine/text/text_settings.h"

namespace engine {

std::string FormatNumber(int64_t number) {
  std::string text = std::to_string(number);
  const size_t first = number < 0 ? 1 : 0;
  // Going leftwards leaves the places still to come unshifted. The sign doesn't count: -123 stays
  // whole, -1234 becomes -1,234.
  for (size_t i = text.size(); i > first + 3;)
    text.insert(i -= 3, TextSettings::Get().ThousandsSeparator);
  return text;
}

}  // namespace engine
