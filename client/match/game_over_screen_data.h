// What the result shows. The game host makes it of the backend's answer and of the last frame.
#pragma once

#include <optional>
#include <vector>

#include "client/match/versus_player_info.h"
#include "client/names.h"
#include "protocol/game_over.h"
#include "protocol/trophy_road.h"
#include "simulation/schema/globals.h"

namespace protocol {
struct RewardContainer;
}

namespace client {

struct GameOverScreenData {
  GameOverResolutionType ResolutionType = GameOverResolutionType::Defeat;
  std::vector<protocol::RewardContainer> Rewards;
  client::ObjectiveTrackerType ObjectiveTrackerType{};  // a Battle has no scores to show
  VersusPlayerInfo LocalPlayerVersusInfo, RemotePlayerVersusInfo;
  std::optional<OnFire> OnFireData;  // the streak after the match
  simulation::GameResolutionState GameResolutionState;
  bool HasOpponentLeft = false;  // and lost by it: the scores don't tell why
};

}  // namespace client
