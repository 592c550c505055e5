// The bot's ordinary shots: those that pop a chain, and those that land beside something useful.
// Draws nothing.
#pragma once

#include "simulation/bot/moves.h"
#include "simulation/rules/chains.h"

namespace simulation {

struct AIChainMoveBuilder {
  static void AppendMoves(Frame& f, Moves& possibleMoves, const AiContext& context);
  // How much the bot likes a chain: by its size, by what lies around it, by whose colour it is.
  static int CalculateChainWeight(const Frame& f, const MatchHelper::Chain& chain,
                                  const AiBotConfig& config);
  // Easy is what neighbouring angles would hit, too.
  static int GetShotDifficultyWeight(const std::vector<MatchHelper::Chain>& chains,
                                     int shotChainIndex, const AiBotConfig& config);
  // The nearest shot that pops nothing; none when there isn't one.
  static std::unique_ptr<IMove> GetMissedShotMove(Frame& f, const LaunchBubbleMove& selectedMove,
                                                  const AiContext& context);
};

struct AISingleShotMoveBuilder {
  static void AppendMoves(Frame& f, Moves& possibleMoves, const AiContext& context);
  static uint8_t GetBubbleSubtypeToShoot(const Frame& f);
};

}  // namespace simulation
