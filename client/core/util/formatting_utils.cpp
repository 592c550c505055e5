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
  const int64_t seconds = milliseconds / 1000;
  struct Section {
    int64_t Count;
    char Letter, Capital;
  };
  const std::array<Section, 4> all = {{{seconds / 86400, 'd', 'D'},
                                       {seconds / 3600 % 24, 'h', 'H'},
                                       {seconds / 60 % 60, 'm', 'M'},
                                       {seconds % 60, 's', 'S'}}};
  std::string text;
  int sections = 0;
  for (const Section& section : all) {
    const bool areSeconds = section.Letter == 's';
    if (areSeconds ? hideSecondsAboveMinute && !text.empty() : section.Count <= 0) continue;
    if (sections++ >= maxSections) break;
    if (!text.empty()) text += ' ';
    text += std::to_string(section.Count);
    text += useLowercaseLetters ? section.Letter : section.Capital;
  }
  return FormatTimer(text, showSpritePrefix);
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
    case RewardType::UnlockBooster:
    case RewardType::UnlockGameElement:
      return "Unlock";
    default:
      return std::to_string(quantity);
  }
}

}  // namespace client
