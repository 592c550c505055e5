// What the face-off before a match shows.
#pragma once

#include <string>
#include <vector>

#include "client/match/versus_player_info.h"
#include "client/presentation/screen_transition_data.h"

namespace client {

struct VersusData : ScreenTransitionData {
  VersusPlayerInfo LocalPlayer;
  ObjectiveTrackerType GameModeType{};
  VersusPlayerInfo RemotePlayer;
  std::vector<std::string> GameModTypes;  // names of the mods of the match's map
};

}  // namespace client
