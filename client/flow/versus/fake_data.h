// Made-up players for the testers of face-off and result.
#pragma once

#include <utility>

#include "client/match/versus_player_info.h"

namespace client {

// Keeps no state: the two records are built anew on each call and returned by value, so a caller
// may alter its pair freely.
struct FakeData {
  // The player at this device first.
  static std::pair<VersusPlayerInfo, VersusPlayerInfo> Get(LeagueID localLeague,
                                                           LeagueID remoteLeague,
                                                           int32_t localProgress,
                                                           int32_t remoteProgress) {
    // Each league and progress goes to its own side: with progress 10 and 20, "You" gets 10 and
    // "Opponent" 20. Fields not named here, such as PlayerTitle, keep their defaults.
    return {{.BoosterType = BoosterType::DadorovArarezez,
             .AvatarId = "Bomb1",
             .LeagueID = localLeague,
             .Name = "You",
             .Progress = localProgress},
            {.BoosterType = BoosterType::BouncingBooster,
             .AvatarId = "Bomb2",
             .LeagueID = remoteLeague,
             .Name = "Opponent",
             .Progress = remoteProgress}};
  }
};

}  // namespace client
