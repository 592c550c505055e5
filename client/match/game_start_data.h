// All that is needed to start one match and to report it. The host, the display and the tutorial
// share one record for as long as the match lasts.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "client/online/user_data.h"
#include "client/presentation/screen_transition_data.h"
#include "simulation/schema/setup_records.h"

namespace client {

struct VersusData;

struct GameStartData {
  std::vector<simulation::RuntimePlayer> Players;  // by seat
  bool VsBot = false;
  client::SceneTransitionType SceneTransitionType = client::SceneTransitionType::Star;
  std::shared_ptr<client::UserData> UserData;
  std::string MapBracketID;
  std::string PlayingLeagueID;
  std::string GameID;
  std::string ArenaName;
  std::string PlayingMapName;
  bool PaidWithCoins = false;
  double MSToFindMatch = 0;
  std::string OpponentBracketID;
  std::string OpponentLeagueID;
  bool MatchmakingTimeLimitReached = false;
  int32_t MatchmakingFlexibilityLevel = 0;
  float MatchmakingRatingDifference = 0;
  std::shared_ptr<client::VersusData> VersusData;
};

}  // namespace client
