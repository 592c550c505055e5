// Plays the bot's planned steps. Most write the input that a person's touches would write; a few
// act at once.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

struct AiHelper {
  // One tick of the plan. The step that is due starts in its first tick and is updated in each;
  // after the last one the plan is over.
  static void UpdateMove(Frame& f, BotMoveState& moveState);
};

}  // namespace simulation
