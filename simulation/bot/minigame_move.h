// How a bot plays the tap minigame: it knows where the marks will appear, and decides beforehand
// how many it misses.
#pragma once

#include "simulation/bot/moves.h"

namespace simulation {

class DadorovArarezezMiniGameStep;

class DadorovArarezezAIMove : public IMove {
 public:
  DadorovArarezezAIMove(int weight, FixedPoint chance) : IMove(weight), missChance(chance) {}
  void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const override;

 private:
  // Seconds after the minigame's start at which a mark is tapped.
  static FixedPoint GetTargetSuccessTapTime(Frame& f,
                                            const DadorovArarezezMiniGameStep& miniGameStep,
                                            int targetCount, int index);

  FixedPoint missChance;
};

struct DadorovArarezezAIMovesGen {
  // The same move in several skills, from sure to poor.
  static void AppendMoves(const Frame& f, const AiBotConfig& botConfig, Moves& possibleMoves);
};

}  // namespace simulation
