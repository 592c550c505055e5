// Two things that a mode may add between moves: new rows that push the board down, and special
// bubbles that turn into one another.
#pragma once

#include "simulation/rules/runnables.h"

namespace simulation {

class RowDropSystem : public SignalSystem, public ISignalOnResolveBoardStarted {
 public:
  static void DropRow(Frame& f);

 private:
  void OnResolveBoardStarted(Frame& f) override { DropRow(f); }
};

class ShuffleBubblesSystem : public SignalSystem, public ISignalOnMoveComplete {
 public:
  static void Shuffle(Frame& f);
  static const ShuffleBubblesConfig& GetConfig(const Frame& f) {
    return f.GameConfig().ShuffleBubblesConfig;
  }

 private:
  void OnMoveComplete(Frame& f) override;
};

class RowDropStep : public BaseOneShotRunnableStep {
 public:
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(RowDropStep, BaseOneShotRunnableStep)

// One bubble after the other, spread over the step.
class ShuffleBubblesStep : public BaseConfiguredDurationTimedStep {
 public:
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(ShuffleBubblesStep, BaseConfiguredDurationTimedStep)

}  // namespace simulation
