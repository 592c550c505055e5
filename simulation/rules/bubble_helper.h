// Hitting, replacing and painting bubbles, questions about their types, and the times that their
// animations take.
#pragma once

#include <functional>
#include <vector>

#include "simulation/rules/builder.h"
#include "simulation/schema/frame.h"

namespace simulation {

struct ChainLink;

struct BubbleHelper {
  using BubbleHitAction = std::function<void(Frame&, Bubble& attacker, Bubble& target)>;

  // The target's behaviour decides what the hit does, and answers whether it took effect.
  static bool HitBubble(Frame& f, Bubble& attacker, Bubble& target, bool groupHit);
  static bool HitSingleBubble(Frame& f, Bubble& attacker, Bubble& target) {
    return HitBubble(f, attacker, target, false);
  }
  // Answers how many hits took effect. Loose bubbles are looked for once, after all of them.
  static int HitBubbleGroup(Frame& f, Bubble& attacker, const std::vector<ChainLink>& targets,
                            const BubbleHitAction& onHit = {});

  // A new bubble, and a new entity, in place of what the cell holds.
  static Bubble* PlaceBubble(Frame& f, int boardIndex, BubbleType newType, uint8_t newSubType,
                             bool highlight, bool animate,
                             const BubbleBuilder::ComponentsCallback& onAddedComponent = {});
  static Bubble* ReplaceBubble(Frame& f, Bubble& bubble, BubbleType newType, uint8_t newSubType,
                               bool highlight, bool animate,
                               const BubbleBuilder::ComponentsCallback& onAddedComponent = {}) {
    return PlaceBubble(f, bubble.BoardIndex, newType, newSubType, highlight, animate,
                       onAddedComponent);
  }
  static void PaintBubblesInRadius(Frame& f, BubbleType paintedType, uint8_t paintedSubtype,
                                   const std::vector<ChainLink>& targets,
                                   const std::vector<BubbleType>& affectedBubbles,
                                   bool paintEmptySpaces,
                                   const BubbleBuilder::ComponentsCallback& onAddedComponent = {});

  static std::vector<uint8_t> SubTypeOptions(int colors,
                                             int subTypesField);  // the colours whose bit is set
  static std::vector<uint8_t> SubTypeOptions(const Frame& f, int subTypesField);
  static uint8_t InvertSubtype(BubbleType type, uint8_t subType);  // swaps the first two colours

  static bool IsColoredBubbleType(BubbleType type);
  static bool IsKillingBubbleType(BubbleType type) { return type == BubbleType::Spiked; }
  static bool IsBubbleCollectable(BubbleType type);
  static bool IsBoosterBubble(const Frame& f, BubbleType type);
  static bool IsBoosterLoaded(const Frame& f);
  static BubbleType GetBoosterBubbleType(BoosterType type);
  static bool IsVerticalAimBoosterType(BoosterType type) {
    return type == BoosterType::BubblesChanger;
  }
  static bool IsBallisticAimBoosterType(BoosterType type) {
    return type == BoosterType::Exploder || type == BoosterType::BouncingBooster;
  }
};

struct AnimationHelper {
  // Ticks until a bubble so many steps from the hit plays its match.
  static uint16_t MatchAnimationDelay(const Frame& f, int depth);
  // Without a table of its own a flight takes the common one.
  static FixedPoint BallisticPathLookup(const Frame& f, FixedVector2 start, FixedVector2 end,
                                        const BallisticPathLut* customLut = nullptr);
  static FixedPoint SplineAnimationDuration(
      const Frame& f, FixedVector2 start, FixedVector2 end, FixedPoint speed,
      const BallisticPathLut* customLut = nullptr);  // seconds
};

}  // namespace simulation
