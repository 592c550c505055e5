// How bubbles come into a player's tray and out of it. The record itself is in schema/players.h.
#pragma once

#include <utility>
#include <vector>

#include "simulation/schema/frame.h"

namespace simulation {

struct PlayerHelper {
  // The only way into a tray. A `subType` of -1 draws colours, rarer ones in the tray more likely,
  // and the first only among those with which a match can be shot. Answers what was added.
  static std::vector<std::pair<BubbleType, uint8_t>> AddBubbles(Frame& f, int player, int count,
                                                                BubbleType type, int subType,
                                                                bool fromTurnChange,
                                                                bool forceOwnColorBubble);
  static void RemoveBubble(Frame& f, int player, BubbleType type, uint8_t subType);
  static bool CanAddBubbles(const Frame& f, int player);

  static uint8_t RandomSubtype(Frame& f, FrameList<int32_t> counts, int baseValue, int exponent,
                               FixedPoint multiplier, bool enforceUseful);
  static int FindOption(Frame& f, const std::vector<FixedPoint>& weights, FixedPoint r);

 private:
  static std::vector<uint8_t> PossibleMatchSubtypes(const Frame& f,
                                                    bool enforceUseful);  // empty: all will do
  static std::vector<std::pair<BubbleType, uint8_t>> GetBlitzModeBubbles(Frame& f, int player,
                                                                         BubbleType type,
                                                                         bool fromTurnChange);
};

}  // namespace simulation
