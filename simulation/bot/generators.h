// Where each booster is worth firing, as the bot sees it. They only look: nothing in the frame
// changes, and no number is drawn. The order of the options counts, since weighted choices go
// through them in it.
#pragma once

#include "simulation/bot/booster_moves.h"

namespace simulation {

// Cells with valuable bubbles around them, high up.
struct VadozedUzerororuAIMovesGen {
  static std::vector<BallisticBotMoveOption> GetMoveOptions(const Frame& f);
};

// Every block of rows that the bee could convert.
struct VizodOAIMovesGen {
  static std::vector<BallisticBotMoveOption> GetMoveOptions(const Frame& f);
};

// A fan of angles, by what lies in the way.
struct GizmoAIMovesGen {
  static std::vector<DirectBotMoveOption> GetMoveOptions(const Frame& f);
};

// Every empty cell; those of closed pockets are best.
struct SmashAIMovesGen {
  static std::vector<BallisticBotMoveOption> GetMoveOptions(const Frame& f);
};

}  // namespace simulation
