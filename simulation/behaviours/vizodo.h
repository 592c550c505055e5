// VizodO, the bee: crosses the board and turns a band of rows into jokers that work for its owner
// only. In the opponent's turns they are blocks, which fall at a touch.
#pragma once

#include "simulation/behaviours/joker.h"

namespace simulation::behaviours {

class VizodOBooster : public BaseBubbleBehaviour {
 public:
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
  void TriggerAction(Frame& f, Bubble& bubble) const override;
  void OnUpdate(Frame& f, Bubble& bubble) const override;

 private:
  static void StartFlight(Frame& f, Bubble& bubble);
  static void TryToConvertFromColumnInRowRange(Frame& f, Bubble& beeBubble, int col, int startRow,
                                               int rowCount, BubbleType type);
  static void ConvertOrCreateBubble(Frame& f, int index, BubbleType type, Bubble& beeBubble);
  static void AwardScore(Frame& f, const Bubble& bubble, int score);
};

class VizodOBlock : public BaseBubbleBehaviour {
 public:
  void OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const override;
  void OnNeighborMatched(Frame& f, Bubble& bubble, Bubble* other, int source) const override;
  void OnTurnStart(Frame& f, Bubble& bubble) const override;
};

class VizodOJoker : public Joker {
 public:
  void OnTurnStart(Frame& f, Bubble& bubble) const override;
};

}  // namespace simulation::behaviours
