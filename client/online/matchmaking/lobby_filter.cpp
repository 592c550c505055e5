/*
 * Writes the conditions a room must meet as text: a rating around the player's own, and three
 * further properties that have to be equal. The keys come from the model, the values from the
 * room's properties.
 */
#include "client/online/matchmaking/lobby_filter.h"

#include <algorithm>
#include <charconv>

namespace client {

using protocol::Get;
using protocol::TrophyRoadMatchmakingModel;

namespace {

// Plain decimals: "1000", "0.5".
std::string TextOf(float number) {
  // Fixed notation has no exponent, and 64 characters hold any finite float written that way.
  char text[64];
  const auto end = std::to_chars(text, text + sizeof text, number, std::chars_format::fixed);
  return {text, end.ptr};
}

}  // namespace

std::string GetLobbyFilter(const protocol::MatchmakingModel& model,
                           const protocol::PropertyTable& roomProperties,
                           const protocol::MatchmakingConfig& config, int flexibilityLevel) {
  const std::string& ratingKey = model.Keys.at(TrophyRoadMatchmakingModel::MMR_INDEX);
  const float rating = Get<float>(roomProperties, ratingKey);
  // The value must be stored as an int32_t; a float under that key makes Get throw. `end` is a
  // space between conditions or the semicolon that closes the statement.
  const auto equal = [&](size_t index, const char* end) {
    const std::string& key = model.Keys.at(index);
    return "AND " + key + " = " + std::to_string(Get<int32_t>(roomProperties, key)) + end;
  };
  std::string filter;
  // Takes the level and up to two below it. With 100 and 50, level 5 gives ranges of 250, 300 and
  // 350; level 0 gives just 100.
  for (int level = std::max(0, flexibilityLevel - 2); level <= flexibilityLevel; ++level) {
    const auto range = static_cast<float>(config.InitialMMRRange +
                                          level * config.MatchmakingBackoffMMRRangeIncrease);
    filter += ratingKey + " BETWEEN " + TextOf(rating - range) + " AND " + TextOf(rating + range) +
              " " + equal(TrophyRoadMatchmakingModel::ENV_INDEX, " ") +
              equal(TrophyRoadMatchmakingModel::ROADTYPE_INDEX, " ") +
              equal(TrophyRoadMatchmakingModel::BRACKET_INDEX, ";");
  }
  return filter;
}

}  // namespace client
