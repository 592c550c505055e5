/*
 * Starts and carries out two configured changes to the board: pushing in new rows and turning
 * special bubbles into other types. The systems answer signals by running a runnable named in the
 * basic configuration, and the steps do the actual work. The row step acts at once, while the
 * shuffle keeps its list of cells and its progress in a component on the context entity, from
 * OnStarted until ClearState.
 */
#include "simulation/rules/game_modes.h"

#include <algorithm>

#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/math_utils.h"

namespace simulation {

REGISTER_CLASS(RowDropStep)
REGISTER_CLASS(ShuffleBubblesStep)

void RowDropSystem::DropRow(Frame& f) {
  if (f.GameConfig().GetTurnsConfig(f).NewRowsPerMove >= 1)
    Runnables::Run(f, f.BasicGameConfig().GameModeRunnables.RowDropRunnable);
}

void RowDropStep::Execute(Frame& f, EntityHandle) const {
  BubbleBoard& board = f.Board();
  const int minRows = f.BasicGameConfig().Board.MinRows;
  // Rows count from 0 at the top. With MinRows 5, nothing drops while the lowest occupied row is 3
  // or less.
  if (board.GetLowestRowWithBubbles(f) < minRows - 1) return;
  const int rows = f.GameConfig().GetTurnsConfig(f).NewRowsPerMove;
  if (board.Height - minRows < rows) throw base::Error("New rows per move exceeds board height!");

  // What the shift would carry past the last row falls before it.
  bool isExcess = false;
  // On a board 12 high and 10 wide, two new rows make this start at index 100, the first cell of
  // the last two rows.
  for (int index = (board.Height - rows) * board.Width; index < board.Count; ++index) {
    if (!board.Get(f, index)) continue;
    isExcess = true;
    // The bubble is detached while the board still knows its cell; then the cell is emptied, so
    // the shift finds nothing there.
    board.DetachBubble(f, index, true);
    board.RemoveAt(f, index, true);
  }
  if (isExcess) f.Events().ExcessRowDetached();

  int durationTicks = 0;
  board.ShiftBoard(f, rows, durationTicks);
}

void ShuffleBubblesSystem::OnMoveComplete(Frame& f) {
  if (!GetConfig(f).WeightedBubbles.empty()) Shuffle(f);
}

void ShuffleBubblesSystem::Shuffle(Frame& f) {
  if (const auto runnable = f.BasicGameConfig().GameModeRunnables.ShuffleSpecialBubblesRunnable)
    Runnables::Run(f, runnable);
}

void ShuffleBubblesStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  ShuffleBubbleStepState state;
  const auto cells = f.AllocateList(state.BubblesToShuffleBoardIndicesPtr);
  const auto& types = ShuffleBubblesSystem::GetConfig(f).WeightedBubbles;
  // The cells are fixed now, so a bubble created during the shuffle does not get a second turn.
  for (int index = 0; index < f.Board().Count; ++index)
    if (const Bubble* bubble = f.Board().Get(f, index))
      if (std::any_of(types.begin(), types.end(),
                      [&](const auto& t) { return t.BubbleType == bubble->Type; }))
        cells.Add(index);
  f.Add(contextEntity, state);
}

bool ShuffleBubblesStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                   FixedPoint time01) const {
  auto& state = f.Get<ShuffleBubbleStepState>(contextEntity);
  const auto cells = f.ListOf(state.BubblesToShuffleBoardIndicesPtr);
  const int next = state.NextTimeSegmentNumber;
  // The step's time is split into as many parts as there are cells, and one update handles at most
  // one of them.
  if (next >= cells.Count() || !GetIsPastDivisionTime(time01, cells.Count(), next)) return false;
  // Counted before the early returns below, or a cell that is skipped would hold up all that
  // follow.
  ++state.NextTimeSegmentNumber;

  // A cell that has become empty, or a bubble that could become nothing else, just has had its
  // turn.
  Bubble* bubble = f.Board().Get(f, cells[next]);
  if (!bubble) return false;
  std::vector<BubbleWeightConfig> candidates = ShuffleBubblesSystem::GetConfig(f).WeightedBubbles;
  // Leaving out the bubble's own type ensures a visible change. With weights A 1, B 2 and C 3, a B
  // becomes A in one case of four and C in three.
  std::erase_if(candidates,
                [&](const auto& candidate) { return candidate.BubbleType == bubble->Type; });
  if (candidates.empty()) return false;
  const auto& choice =
      MathUtils::WeightedRandom(candidates, f.RNG(), [](const auto& c) { return c.Weight; });
  const Bubble* created =
      BubbleHelper::ReplaceBubble(f, *bubble, choice.BubbleType, 0, false, true);
  // The position comes from the new bubble, since the replaced one may no longer be used.
  f.Events().BubbleShuffled(f.Get<Pose2D>(created->entity).Position);
  return false;
}

void ShuffleBubblesStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  // The list is freed first, because its handle is lost with the component.
  if (auto* state = f.TryGet<ShuffleBubbleStepState>(contextEntity))
    f.FreeList(state->BubblesToShuffleBoardIndicesPtr);
  f.Remove<ShuffleBubbleStepState>(contextEntity);
}

}  // namespace simulation
