// Times, amounts and rewards as players read them. A sprite prefix puts the icon before the text.
#pragma once

#include <cstdint>
#include <string>

#include "client/names.h"
#include "protocol/reward_type.h"

namespace client {

class FormattingUtils {
 public:
  // "1d 4h 12m": days, hours, minutes and seconds, the first few that aren't zero. Zero seconds are
  // shown too; hidden ones only where nothing else would be.
  static std::string FormatAsTime(int64_t milliseconds, int maxSections, bool useLowercaseLetters,
                                  bool hideSecondsAboveMinute, bool showSpritePrefix);
  // One section of that, "4h ", while there is room for one. Only a forced one may be zero.
  static void AppendTime(int& sectionsCount, int maxSections, std::string& text, int64_t count,
                         char postfix, bool force);
  static std::string FormatTimer(const std::string& value, bool showSpritePrefix);
  static std::string FormatCoins(int32_t value, bool showSpritePrefix);
  static std::string FormatTrophies(int32_t value, bool showSpritePrefix);
  // "st", "nd" or "rd". An Error beyond the third.
  static std::string OrdinalSuffix(int32_t value);
  static std::string FormatRewardQuantity(RewardType type, int32_t quantity);
};

}  // namespace client
