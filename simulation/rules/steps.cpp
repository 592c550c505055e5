/*
 * Puts into effect the steps of a sequence, each working on the frame and on the entity it is
 * given as context. The step objects are const, so what a run must remember between calls lies in
 * a component on that entity: the refilling and clearing steps add theirs at the start and remove
 * it at the end. The launcher steps work in pairs: the one that changes a setting first has its
 * restoring partner take a snapshot, which the partner later reads back. Steps that need more than
 * one update return false until they are through.
 */
#include "simulation/rules/steps.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/actions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/list_extensions.h"

namespace simulation {

REGISTER_CLASS(WaitStep)
REGISTER_CLASS(SetNextActionStep)
REGISTER_CLASS(PlayBoosterAnimation)
REGISTER_CLASS(SetLauncherVisible)
REGISTER_CLASS(RestoreLauncherVisibility)
REGISTER_CLASS(SetBallisticLauncherSettingsStep)
REGISTER_CLASS(RestoreLauncherStateStep)
REGISTER_CLASS(DetachExcessRowsStep)
REGISTER_CLASS(RefillBoardStep)
REGISTER_CLASS(ClearBoardStep)
REGISTER_CLASS(BubbleVerticalShiftStep)

void SetNextActionStep::Execute(Frame& f, EntityHandle) const {
  ActionSystem::SetNextAction(f, GameAction, 1);
}

void PlayBoosterAnimation::Execute(Frame& f, EntityHandle) const {
  f.Events().PlayBoosterAnimation(QString64(TriggerName));
}

void SetLauncherVisible::Execute(Frame& f, EntityHandle contextEntity) const {
  // The snapshot has to come first, as the next line overwrites the value it is to keep.
  RestoreLauncherVisibility::TakeSnapshot(f, contextEntity);
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = IsVisible;
}

void RestoreLauncherVisibility::TakeSnapshot(Frame& f, EntityHandle contextEntity) {
  f.Add(contextEntity, RestoreLauncherVisibilityStepState{
                           f.Global().PlayerSelectionState.IsLauncherControllerEnabled});
}

void RestoreLauncherVisibility::Execute(Frame& f, EntityHandle contextEntity) const {
  const auto* state = f.TryGet<RestoreLauncherVisibilityStepState>(contextEntity);
  // Without a snapshot nothing was changed in this run, and the flag stays as it is.
  if (!state) return;
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = state->VisibilitySnapshot;
  // Goes last, since `state` points into the component. With it gone, a later change can take a
  // fresh snapshot.
  f.Remove<RestoreLauncherVisibilityStepState>(contextEntity);
}

void SetBallisticLauncherSettingsStep::Start(Frame& f, EntityHandle contextEntity) const {
  RestoreLauncherStateStep::TakeSnapshot(f, contextEntity);
  f.Launcher()->SnapToBoardIndex = SnapToBoardIndex;
  f.Launcher()->AllowTapAim = AllowTapAim;
}

void RestoreLauncherStateStep::TakeSnapshot(Frame& f, EntityHandle contextEntity) {
  // Keeps the launcher's state as a whole, so restoring also takes back changes other than the two
  // settings above.
  f.Add(contextEntity, RestoreLauncherStepState{*f.Launcher()});
}

void RestoreLauncherStateStep::Execute(Frame& f, EntityHandle contextEntity) const {
  if (const auto* state = f.TryGet<RestoreLauncherStepState>(contextEntity))
    f.SetLauncherState(state->StateSnapshot);
}

bool DetachExcessRowsStep::Update(Frame& f, EntityHandle) const {
  BubbleBoard& board = f.Board();
  const int lowest = board.GetLowestRowWithBubbles(f);
  const int minRows = f.BasicGameConfig().Board.MinRows;
  // Rows count from 0 at the top. With MinRows 10 and the lowest bubble in row 12, rows 10 to 12
  // are detached; with it in row 9 the step ends here, without the event.
  if (lowest < minRows) return true;
  for (int y = minRows; y <= lowest; ++y)
    for (int x = 0; x < board.Width; ++x)
      if (Bubble* bubble = board.Get(f, x, y)) board.DetachBubble(f, bubble, true);
  f.Events().ExcessRowDetached();
  return true;
}

void RefillBoardStep::Start(Frame& f, EntityHandle contextEntity) const {
  f.Add<RefillBoardStepState>(contextEntity);
}

// Runs in rounds: wait for live bubbles, wait for the last shift, shift again if there is a gap,
// and only then look for islands.
bool RefillBoardStep::Update(Frame& f, EntityHandle contextEntity) const {
  if (f.Global().LiveBubbles >= 1) return false;
  auto& state = f.Get<RefillBoardStepState>(contextEntity);
  // A shift of 30 ticks is followed by 30 updates that only count down; the one after them
  // measures the gap again. Live bubbles hold this countdown too.
  if (state.WaitNextRefillTicks > 0) {
    --state.WaitNextRefillTicks;
    return false;
  }
  BubbleBoard& board = f.Board();
  if (const int gap = board.GetBoardBottomGap(f); gap > 0) {
    int durationTicks = 0;
    board.ShiftBoard(f, gap, durationTicks);
    state.WaitNextRefillTicks = static_cast<uint16_t>(durationTicks);
    return false;
  }
  // Detaching islands can open a new gap at the bottom. The gap is therefore measured again, and
  // while there is one the next update shifts once more.
  board.DetachIslands(f, 0, board.Height);
  return board.GetBoardBottomGap(f) == 0;
}

void RefillBoardStep::Clear(Frame& f, EntityHandle contextEntity) const {
  f.Remove<RefillBoardStepState>(contextEntity);
}

void ClearBoardStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  f.Add<ClearBoardStepState>(contextEntity);
}

bool ClearBoardStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                               FixedPoint time01) const {
  auto& state = f.Get<ClearBoardStepState>(contextEntity);
  const int rows = f.BasicGameConfig().Board.MinRows;
  // The first test also keeps the row below from becoming -1 once all rows are done.
  if (state.RowToClear >= rows ||
      !GetIsPastDivisionTime(AnimationCurve.Evaluate(time01), rows, state.RowToClear))
    return false;
  BubbleBoard& board = f.Board();
  // With MinRows 10, RowToClear 0 means row 9 and RowToClear 9 means row 0. One update clears one
  // row at most, so a curve that jumps is caught up with over the next updates.
  const int row = rows - 1 - state.RowToClear;
  for (int x = 0; x < board.Width; ++x)
    if (Bubble* bubble = board.Get(f, x, row))
      behaviours::BubbleBehaviorManager::Get(bubble->Type).Die(f, *bubble, false, false, {}, false);
  ++state.RowToClear;
  return false;
}

void ClearBoardStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.Remove<ClearBoardStepState>(contextEntity);
}

bool BubbleVerticalShiftStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                        FixedPoint time01) const {
  // The component with StartY and EndY must be on the entity before the first update; this step
  // only reads and removes it.
  const auto& state = f.Get<BubbleVerticalShiftStepState>(contextEntity);
  // Worked out from StartY each time, so no error adds up. From 4 to 2, a curve value of 0.5 gives
  // 3.
  f.Get<Pose2D>(contextEntity).Position.Y =
      state.StartY +
      (state.EndY - state.StartY) * CurveEvaluator::EvaluateAsCurve(CurveValues, time01);
  return false;
}

void BubbleVerticalShiftStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  // Sets the height for the very end of the curve, whatever time the last update saw. Needs the
  // state, so it must run before ClearState.
  OnUpdated(f, contextEntity, 0, 1);
}

void BubbleVerticalShiftStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.Remove<BubbleVerticalShiftStepState>(contextEntity);
}

}  // namespace simulation
