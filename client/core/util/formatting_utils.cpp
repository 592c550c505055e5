/*
 * Turns times, amounts and rewards into short texts for players. A time is split into days, hours,
 * minutes and seconds, which AppendTime adds one by one while a shared counter keeps them within
 * the wanted number of sections. Timers, coins and trophies all pass through WithSprite, which
 * puts the sprite tag in front when asked.
 */
#include "client/core/util/formatting_utils.h"

#include <array>

#include "base/error.h"
#include "engine/text/number.h"

namespace client {
namespace {

std::string WithSprite(const char* name, const std::string& text, bool isShown) {
  return isShown ? "<sprite name=" + std::string(name) + "> " + text : text;
}

}  // namespace

std::string FormattingUtils::FormatAsTime(int64_t milliseconds, int maxSections,
                                          bool useLowercaseLetters, bool hideSecondsAboveMinute,
                                          bool showSpritePrefix) {
  // The division drops the rest: 1999 ms count as 1 second, 999 ms as 0.
  const int64_t seconds = milliseconds / 1000;
  const char* letters = useLowercaseLetters ? "dhms" : "DHMS";
  std::string text;
  int sections = 0;
  // 93784000 ms are 93784 s, or 1 day, 2 hours, 3 minutes and 4 seconds. With room for two
  // sections the text is "1D 2H", and the later calls add nothing.
  AppendTime(sections, maxSections, text, seconds / 86400, letters[0], false);
  AppendTime(sections, maxSections, text, seconds / 3600 % 24, letters[1], false);
  AppendTime(sections, maxSections, text, seconds / 60 % 60, letters[2], false);
  // The seconds are forced, so a full hour with room for two reads "1H 0S", or just "1H" when they
  // are hidden.
  if (!hideSecondsAboveMinute || text.empty())
    AppendTime(sections, maxSections, text, seconds % 60, letters[3], true);
  // Takes off the blank behind the last section. The text is still empty when maxSections is below
  // one, and pop_back needs at least one character.
  if (!text.empty()) text.pop_back();
  return FormatTimer(text, showSpritePrefix);
}

void FormattingUtils::AppendTime(int& sectionsCount, int maxSections, std::string& text,
                                 int64_t count, char postfix, bool force) {
  // A zero that is left out uses up no section: one day and four minutes with room for two give
  // "1D 4M".
  if ((count <= 0 && !force) || sectionsCount >= maxSections) return;
  ++sectionsCount;
  text += std::to_string(count) + postfix + ' ';
}

std::string FormattingUtils::FormatTimer(const std::string& value, bool showSpritePrefix) {
  return WithSprite("timer", value, showSpritePrefix);
}

std::string FormattingUtils::FormatCoins(int32_t value, bool showSpritePrefix) {
  return WithSprite("coin", engine::FormatNumber(value), showSpritePrefix);
}

std::string FormattingUtils::FormatTrophies(int32_t value, bool showSpritePrefix) {
  return WithSprite("trophy", engine::FormatNumber(value), showSpritePrefix);
}

std::string FormattingUtils::OrdinalSuffix(int32_t value) {
  constexpr std::array suffixes = {"st", "nd", "rd"};
  // Has to come before the cast below, where a value of 0 would turn into a huge index.
  if (value < 1 || value > static_cast<int32_t>(suffixes.size()))
    throw base::Error::OutOfRange("value", std::to_string(value),
                                  "Only supporting up to 3rd; Fix me if you need more!");
  return suffixes[static_cast<size_t>(value - 1)];
}

std::string FormattingUtils::FormatRewardQuantity(RewardType type, int32_t quantity) {
  switch (type) {
    case RewardType::Coins:
      return engine::FormatNumber(quantity);
    case RewardType::Booster:
      return "x" + std::to_string(quantity);
    // Unlocks ignore the quantity.
    case RewardType::UnlockBooster:
    case RewardType::UnlockGameElement:
      return "Unlock";
    default:
      return std::to_string(quantity);
  }
}

}  // namespace client
