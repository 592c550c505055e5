// What a match brings its players, and when. All ways out of it come through here: the end of the match,
// and every way to leave for good (saying so, a minute without a line, another match, a new sign-in).
//
//   the match...    who leaves it                who stays
//   never began     gets and pays nothing        the same, at once and whatever comes in later
//   goes on         has lost, at once            plays on, and has won at its end
//   is over         as it was judged             as it was judged
//
// Whoever plays with what isn't theirs has lost, and the other one has won.
#pragma once

#include <optional>

#include "server/rooms/match_result.h"

namespace server {

enum class MatchStage {
  NeverBegan,  // not all of its players have brought their record
  GoesOn,
  Over,
};

struct Participant {
  PlayerResult Judged;   // what the match says of them so far
  bool HasLeft = false;  // for good, before it was over
};

// None while it is still open what the match brings this player. Without another one it is played
// against a bot.
std::optional<PlayerResult> OutcomeFor(const Participant& player, const Participant* other,
                                       MatchStage stage);

}  // namespace server
