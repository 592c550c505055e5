// The one way to make a bubble:
//
//   BubbleBuilder::New().SetType(type).SetSubType(colour).SetStartingBoardIndex(cell).Build(f);
//
// It comes from its type's template, takes its place, may join the board, and its behaviour hears
// of it.
#pragma once

#include <functional>
#include <optional>

#include "simulation/schema/frame.h"

namespace simulation {

class BubbleBuilder {
 public:
  struct CreationResult {
    EntityHandle Entity;
    simulation::Bubble* Bubble = nullptr;
  };
  using ComponentsCallback = std::function<void(Frame&, EntityHandle)>;

  static BubbleBuilder New() { return {}; }

  BubbleBuilder& SetType(BubbleType value) { return type = value, *this; }
  BubbleBuilder& SetSubType(int value) { return subType = static_cast<uint8_t>(value), *this; }
  // One of the two, once. A cell puts the bubble on the board, a position leaves it free unless
  // SetAddToBoard says other.
  BubbleBuilder& SetStartingWorldPosition(FixedVector2 value);
  BubbleBuilder& SetStartingBoardIndex(int value);
  BubbleBuilder& SetAddToBoard(bool value) { return addToBoard = value, *this; }
  BubbleBuilder& SetWithoutScore(bool value) { return isWithoutScore = value, *this; }
  BubbleBuilder& SetAngle(FixedPoint value) { return angle = value, *this; }
  BubbleBuilder& SetInjected(bool value) { return injected = value, *this; }
  BubbleBuilder& SetInitialVelocity(FixedVector2 value) { return initialVelocity = value, *this; }
  BubbleBuilder& SetDetached() { return isDetached = true, *this; }  // a falling one
  BubbleBuilder& SetHighlight(bool value) { return highlight = value, *this; }
  // Runs on the new entity before its behaviour hears of it.
  BubbleBuilder& OnAddComponents(ComponentsCallback callback);

  CreationResult Build(Frame& f) const;

 private:
  std::optional<BubbleType> type;
  uint8_t subType = 0;
  std::optional<FixedVector2> startingWorldPos;
  int16_t startingBoardIndex = -1;
  bool hasStartingPosition = false;
  bool addToBoard = false;
  FixedPoint angle;
  FixedVector2 initialVelocity;
  bool isDetached = false;
  bool isWithoutScore = false;
  bool highlight = false;
  bool injected = false;
  ComponentsCallback onComponentsAddCallback;
};

}  // namespace simulation
