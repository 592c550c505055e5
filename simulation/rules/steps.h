// The steps from which most sequences are put together: waiting, work on the board, the launcher's
// settings, and handing the turn on.
#pragma once

#include <string>
#include <vector>

#include "simulation/rules/runnables.h"

namespace simulation {

class WaitStep : public BaseConfiguredDurationTimedStep {
 public:
  void ClearState(Frame&, EntityHandle) const override {}
};
FIELDS_OF(WaitStep, BaseConfiguredDurationTimedStep)

class SetNextActionStep : public BaseOneShotRunnableStep {
 public:
  simulation::GameAction GameAction = simulation::GameAction::None;
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(SetNextActionStep, BaseOneShotRunnableStep, GameAction)

class PlayBoosterAnimation : public BaseOneShotRunnableStep {
 public:
  std::string TriggerName;
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(PlayBoosterAnimation, BaseOneShotRunnableStep, TriggerName)

// ---- the launcher. The first change of a run keeps what was there; the restoring step puts it
// back.

class SetLauncherVisible : public BaseOneShotRunnableStep {
 public:
  bool IsVisible = false;
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(SetLauncherVisible, BaseOneShotRunnableStep, IsVisible)

class RestoreLauncherVisibility : public BaseOneShotRunnableStep {
 public:
  static void TakeSnapshot(Frame& f, EntityHandle contextEntity);
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(RestoreLauncherVisibility, BaseOneShotRunnableStep)

class SetBallisticLauncherSettingsStep : public BaseRunnableStep {
 public:
  bool SnapToBoardIndex = false;
  bool AllowTapAim = false;
  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame&, EntityHandle) const override { return true; }
  void Clear(Frame&, EntityHandle) const override {}
};
FIELDS_OF(SetBallisticLauncherSettingsStep, BaseRunnableStep, SnapToBoardIndex, AllowTapAim)

class RestoreLauncherStateStep : public BaseOneShotRunnableStep {
 public:
  static void TakeSnapshot(Frame& f, EntityHandle contextEntity);
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(RestoreLauncherStateStep, BaseOneShotRunnableStep)

// ---- the board

// Lets fall what hangs below the rows that are played in, without points.
class DetachExcessRowsStep : public BaseRunnableStep {
 public:
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame&, EntityHandle) const override {}
};
FIELDS_OF(DetachExcessRowsStep, BaseRunnableStep)

// Shifts the board down until no gap is left below.
class RefillBoardStep : public BaseRunnableStep {
 public:
  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(RefillBoardStep, BaseRunnableStep)

// Kills row after row, from the lowest up, as the curve says.
class ClearBoardStep : public BaseConfiguredDurationTimedStep {
 public:
  FixedCurve AnimationCurve;
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(ClearBoardStep, BaseConfiguredDurationTimedStep, AnimationCurve)

// Moves its bubble from its old height to the new one.
class BubbleVerticalShiftStep : public BaseConfiguredDurationTimedStep {
 public:
  std::vector<FixedPoint> CurveValues;  // equally spaced over the step
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(BubbleVerticalShiftStep, BaseConfiguredDurationTimedStep, CurveValues)

}  // namespace simulation
