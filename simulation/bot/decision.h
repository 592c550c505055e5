// How the bot makes up its mind, all in one tick: it lists its moves, weighs them, begins some of
// them and breaks off, and then plays one, now and then badly. The whole performance stands as
// steps in the plan.
#pragma once

#include "simulation/bot/moves.h"

namespace simulation {

struct AiMoveBuilder {
  static void DecideNewMove(Frame& f, BotMoveState& moveState, const AiBotConfig& config);

  static void CalculateMoveWeights(Moves& possibleMoves, const AiBotConfig& config);
  // 0 hesitates at every chance, 1 never. It rises with the time spent in the turn.
  static FixedPoint CalculateDecisiveness(const Frame& f, const AiBotConfig& config,
                                          const Moves& possibleMoves, FixedPoint turnTime);
};

}  // namespace simulation
