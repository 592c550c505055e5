// What the rooms tell the accounts about a match.
#pragma once

#include <string>
#include <vector>

#include "protocol/game_over.h"
#include "simulation/schema/enums.h"

namespace server {

struct MatchStart {
  std::string Room;
  std::vector<std::string> Users;  // one against a bot
};

// One player's part in a match: it may be decided before the match is over.
struct PlayerResult {
  std::string User;
  protocol::GameOverResolutionType Resolution = protocol::GameOverResolutionType::Defeat;
  simulation::BoosterType Booster = simulation::BoosterType::Exploder;  // played
  std::string Bot;                                                      // played against
  int32_t BotElo = 0;
  bool IsHonest = true;       // brought a record such as the server would have made it
  bool IsPaid = true;         // no command decided the match that people couldn't use between them
  bool WasLeftEarly = false;  // somebody gave up or left within FirstHalfMinute
};

struct MatchResult {
  std::string Room;
  bool HasBegun = true;               // otherwise nobody gets or pays anything
  std::vector<PlayerResult> Players;  // those for whom it is decided
};

}  // namespace server
