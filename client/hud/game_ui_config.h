#pragma once

#include <array>

#include "base/fields.h"

namespace client {

// Which parts of the match's display are shown. Lists are by seat. The tutorial changes it step by
// step, and tells so by EventBus::Tutorial::SetUiConfig.
struct GameUIConfig {
  std::array<bool, 2> Trays = {true, true};  // the first one also: a chosen bubble flies
  std::array<bool, 2> KnickKnacks = {true, true};
  std::array<bool, 2> Boosters = {true, true};
  bool ShowTurnBanner = true;
  bool ShowScoreFloaties = true;
};
FIELDS(GameUIConfig, Trays, KnickKnacks, Boosters, ShowTurnBanner, ShowScoreFloaties)

}  // namespace client
