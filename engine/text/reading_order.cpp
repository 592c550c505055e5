/*
 * Works out how text that mixes reading directions stands on a line. ReadingLevels sorts the
 * characters by direction and gives each a level, letting blanks, signs and numbers follow the
 * letters around them. PlacesOnLine then takes the levels of pieces of a line and turns runs of
 * them around until they are in order from left to right.
 */
#include "engine/text/reading_order.h"

#include <hb.h>

#include <algorithm>
#include <numeric>

namespace engine {
namespace {

enum class Reads : uint8_t { FromLeft, FromRight, Number, Either };

Reads ReadsFrom(char32_t code) {
  hb_unicode_funcs_t* unicode = hb_unicode_funcs_get_default();
  const auto category = hb_unicode_general_category(unicode, code);
  // Comes before the script, because common digits belong to no particular script and would
  // otherwise count as Either.
  if (category == HB_UNICODE_GENERAL_CATEGORY_DECIMAL_NUMBER) return Reads::Number;
  const hb_script_t script = hb_unicode_script(unicode, code);
  if (script == HB_SCRIPT_COMMON || script == HB_SCRIPT_INHERITED) return Reads::Either;
  return hb_script_get_horizontal_direction(script) == HB_DIRECTION_RTL ? Reads::FromRight
                                                                        : Reads::FromLeft;
}

// Within a number: 1,200 and 12:30.
bool JoinsNumbers(char32_t code) {
  return code == ',' || code == '.' || code == ':' || code == '/';
}

}  // namespace

std::vector<uint8_t> ReadingLevels(std::span<const char32_t> text) {
  std::vector<Reads> reads(text.size());
  std::transform(text.begin(), text.end(), reads.begin(), ReadsFrom);
  const auto has = [&](Reads what) {
    return std::find(reads.begin(), reads.end(), what) != reads.end();
  };
  std::vector<uint8_t> levels(text.size(), 0);
  // Without right-to-left letters all levels are 0, and nothing has to be turned around.
  if (!has(Reads::FromRight)) return levels;

  // Only a single sign directly between two digits joins them, so the comma in "1, 2" stays a
  // sign.
  for (size_t i = 1; i + 1 < text.size(); ++i)
    if (JoinsNumbers(text[i]) && reads[i - 1] == Reads::Number && reads[i + 1] == Reads::Number)
      reads[i] = Reads::Number;
  const Reads whole = has(Reads::FromLeft) ? Reads::FromLeft : Reads::FromRight;
  const uint8_t left = whole == Reads::FromLeft ? 0 : 2;

  // Blanks and signs go with the letters around them if these agree, numbers count as letters of
  // the words before them.
  Reads before = whole;
  for (size_t i = 0; i < text.size(); ++i) {
    if (reads[i] == Reads::Either) {
      size_t next = i;
      while (next < text.size() && reads[next] == Reads::Either) ++next;
      Reads after = next < text.size() ? reads[next] : whole;
      // A number has no say over the blank before it. With R for a Hebrew letter, "a R 12" gets 0
      // 0 1 1 2 2: the first blank lies between letters that disagree and follows the line, the
      // second follows R.
      if (after == Reads::Number) after = before;
      const Reads both = before == after ? before : whole;
      for (; i < next; ++i) levels[i] = both == Reads::FromRight ? 1 : left;
      // The loop adds one again, so the character that ended the run isn't skipped.
      --i;
    } else if (reads[i] == Reads::Number) {
      levels[i] = before == Reads::FromRight ? 2 : left;
    } else {
      before = reads[i];
      levels[i] = before == Reads::FromRight ? 1 : left;
    }
  }
  return levels;
}

std::vector<uint32_t> PlacesOnLine(std::span<const uint8_t> levels) {
  std::vector<uint32_t> order(levels.size());
  std::iota(order.begin(), order.end(), 0u);
  const uint8_t highest = levels.empty() ? 0 : *std::max_element(levels.begin(), levels.end());
  // From the highest level down, each run at that level or above is reversed. Levels 0 1 2 2 1
  // give 0 1 3 2 4 and then 0 4 2 3 1: the inner pair is turned twice and reads from the left
  // again.
  for (uint8_t level = highest; level > 0; --level)
    for (size_t begin = 0; begin < levels.size(); ++begin) {
      size_t end = begin;
      while (end < levels.size() && levels[end] >= level) ++end;
      if (end == begin) continue;
      std::reverse(order.begin() + static_cast<std::ptrdiff_t>(begin),
                   order.begin() + static_cast<std::ptrdiff_t>(end));
      begin = end;
    }
  return order;
}

}  // namespace engine
