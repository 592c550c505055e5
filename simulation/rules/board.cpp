/*
 * Keeps the bubble grid: it converts between list index, cell and world position, links bubbles to
 * cells, finds groups that have lost their hold, and moves the grid down to make room for new
 * rows. Positions are computed in half-cell steps, which makes the sideways offset of short rows a
 * whole number. Most changes to a cell go through Add and Remove, so that the cell and the
 * bubble's BoardIndex agree. A shift has a strict order: move, fill, cull, inject, then animate.
 */
#include "simulation/rules/board.h"

#include <algorithm>

#include "base/log.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/chains.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/runnables.h"
#include "simulation/rules/steps.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;
using lockstep::FixedMath;

// The raw value has 16 fractional bits: 68629 / 65536 is about 1.0472, a third of pi, so the ratio
// is about 0.866. Rows packed this closely let each bubble touch its diagonal neighbours.
const FixedPoint BubbleBoard::HiveRatio =
    FixedMath::Sin(FixedPoint::FromRaw(int64_t{68629}));  // of a third of pi

namespace {

struct Pitch {
  FixedPoint Column;  // half the distance of two cells in a row
  FixedPoint Row;     // half the distance of two rows
};
Pitch PitchOf(const Frame& f) {
  const FixedPoint half = f.BasicGameConfig().Bubble.BubbleSize / 2;
  return {half, half * BubbleBoard::HiveRatio};
}

}  // namespace

EntityHandle BubbleBoard::Create(Frame& f, const BoardConfig& config) {
  const EntityHandle entity = f.Create();
  f.Add(entity, BubbleBoard{});
  BubbleBoard& board = f.Get<BubbleBoard>(entity);
  board.Width = config.BoardWidth;
  board.Height = config.BoardHeight;
  board.Count = static_cast<uint16_t>(config.BoardHeight * config.BoardWidth);
  const auto cells = f.AllocateList(board.BubblesPtr, board.Count);
  // Every slot gets an empty handle at once, so later code can write to a cell by its index
  // without growing the list.
  for (int i = 0; i < board.Count; ++i) cells.Add({});
  InitializeBubbleInjection(f, board);
  return entity;
}

// ---- cells

Bubble* BubbleBoard::Get(const Frame& f, int index) const {
  if (index < 0 || index >= Count) return nullptr;
  return f.TryGet<Bubble>(Bubbles(f).begin()[index]);
}

Bubble* BubbleBoard::Get(const Frame& f, FixedVector2 world) const {
  return Get(f, GetIndex(f, world, true));
}

// Only the list's range is checked, not x itself. With Width 10, (-1, 1) gives 9, a slot of row 0,
// so a caller that steps sideways has to check the bounds first.
int BubbleBoard::GetIndex(int x, int y) const {
  const int index = x + y * Width;
  return index >= 0 && index < Count ? index : -1;
}

int BubbleBoard::GetIndex(const Frame& f, FixedVector2 world, bool clamp) const {
  const BoardCoord coord = GetCoord(f, world, clamp);
  return GetIndex(coord.x, coord.y);
}

BubbleBoard::BoardCoord BubbleBoard::GetCoord(int index) const {
  const int y = index / Width;
  return {index - y * Width, y};
}

BubbleBoard::BoardCoord BubbleBoard::GetCoord(const Frame& f, FixedVector2 world,
                                              bool clamp) const {
  const Pitch pitch = PitchOf(f);
  // Distance from the top edge of the grid in half rows. The centre of row y lies at 2y + 1, so
  // halving gives y and a half, and the whole part is y.
  const FixedPoint down =
      (f.BasicGameConfig().Misc.BoardOffset.Y - world.Y + pitch.Row * Height) / pitch.Row;
  int y = (down / 2).ToInt();
  // The row is clamped before the column, because the row decides whether the offset and the
  // shorter length apply.
  if (clamp) y = std::max(std::min(y, Height - 1), 0);
  const int offset = RowOffset(y);
  const FixedPoint right = (world.X + pitch.Column * (Width + offset)) / pitch.Column;
  // For cell (3, 1) in a short row, `right` is 9 at the centre; half of that has the whole part 4,
  // and taking off the offset of 1 gives x = 3.
  int x = (right / 2).ToInt() - offset;
  if (clamp) x = std::max(std::min(x, Width - offset - 1), 0);
  return {x, y};
}

// The grid is centred on X = 0. With Width 10, a long row runs from -9 to 9 half bubbles and a
// short one from -8 to 8. GetCoord reverses this, so a change to one needs the same change in the
// other.
FixedVector2 BubbleBoard::GetWorldCoord(const Frame& f, int x, int y) const {
  const Pitch pitch = PitchOf(f);
  return {pitch.Column * (2 * x + RowOffset(y) - Width + 1),
          f.BasicGameConfig().Misc.BoardOffset.Y + pitch.Row * (Height - 2 * y - 1)};
}

bool BubbleBoard::IsWithinBounds(const Frame& f, int x, int y, bool limitByMinRows) const {
  // A short row ends one cell earlier, so its spare slot is refused here although GetIndex accepts
  // it.
  return x >= 0 && y >= 0 && x < Width - RowOffset(y) &&
         y < (limitByMinRows ? f.BasicGameConfig().Board.MinRows : Height);
}

bool BubbleBoard::IsWithinBounds(const Frame& f, int index, bool limitByMinRows) const {
  const BoardCoord coord = GetCoord(index);
  return IsWithinBounds(f, coord.x, coord.y, limitByMinRows);
}

bool BubbleBoard::IsWithinBounds(const Frame& f, FixedVector2 world, bool limitByMinRows) const {
  // The point is clamped to a cell first, so one beside the board is judged as the nearest edge
  // cell; only the limit by MinRows can then refuse it.
  const BoardCoord coord = GetCoord(f, world, true);
  return IsWithinBounds(f, coord.x, coord.y, limitByMinRows);
}

bool BubbleBoard::IsValidBoardIndex(const Frame& f, int16_t index) const {
  return index >= 0 && index < Bubbles(f).Count();
}

FixedVector2 BubbleBoard::GetBoardMiddle(const Frame& f, bool snapToGrid) const {
  const FixedVector2 first = GetWorldCoord(f, 0, 0);
  const FixedVector2 last = GetWorldCoord(f, Count - 1);
  FixedVector2 middle{first.X + (last.X - first.X) / 2, last.Y + (first.Y - last.Y) / 2};
  middle = GetSnappedWorldCoord(f, middle);
  if (IsTopRowOffset && !snapToGrid) middle.X -= f.BasicGameConfig().Bubble.BubbleSize / 2;
  return middle;
}

// ---- putting and taking

void BubbleBoard::Add(Frame& f, Bubble& bubble, int index) {
  Bubbles(f)[index] = bubble.entity;
  bubble.BoardIndex = static_cast<int16_t>(index);
}

void BubbleBoard::Remove(Frame& f, Bubble* bubble, bool destroyEntity) {
  // A bubble that has already left the board is skipped, so removing twice does no harm. This also
  // means that destroyEntity has no effect on a bubble without a cell.
  if (!bubble || bubble->BoardIndex == -1) return;
  Bubbles(f)[bubble->BoardIndex] = {};
  bubble->BoardIndex = -1;
  if (destroyEntity) f.Destroy(bubble->entity);
}

void BubbleBoard::RemoveAt(Frame& f, int index, bool destroyEntity) {
  Remove(f, Get(f, index), destroyEntity);
}

// The target cell should be empty. A bubble already there would lose its cell but keep its
// BoardIndex, and a later Remove of it would then clear the newcomer's cell.
void BubbleBoard::Move(Frame& f, Bubble& bubble, int index) {
  Remove(f, &bubble, false);
  Add(f, bubble, index);
}

// ---- neighbours

BubbleBoard::Neighbors BubbleBoard::GetNeighbors(const Frame& f, int x, int y,
                                                 bool addEmptyNeighbors) const {
  // Besides the same x, a cell touches one more column in the rows above and below: x - 1 from a
  // long row, x + 1 from a short one. From (3, 2) in a long row these are columns 2 and 3.
  const int diagonal = x + 2 * ((y + (IsTopRowOffset ? 1 : 0)) & 1) - 1;
  const BoardCoord around[6] = {{x, y - 1}, {x, y + 1},        {x - 1, y},
                                {x + 1, y}, {diagonal, y - 1}, {diagonal, y + 1}};
  Neighbors neighbors;
  for (const BoardCoord c : around) {
    // The length is that of the neighbour's own row, which differs from the row of the cell asked
    // about. Checking coordinates before building the index keeps edge cells from wrapping into
    // another row.
    if (c.x < 0 || c.y < 0 || c.x >= Width - RowOffset(c.y) || c.y >= Height) continue;
    const int index = c.x + c.y * Width;
    if (addEmptyNeighbors || Get(f, index)) neighbors.Indices[neighbors.Count++] = index;
  }
  return neighbors;
}

BubbleBoard::Neighbors BubbleBoard::GetNeighbors(const Frame& f, int index,
                                                 bool addEmptyNeighbors) const {
  const BoardCoord coord = GetCoord(index);
  return GetNeighbors(f, coord.x, coord.y, addEmptyNeighbors);
}

bool BubbleBoard::HasAnyNeighbor(const Frame& f, int x, int y) const {
  return GetNeighbors(f, x, y, false).Count > 0;
}

bool BubbleBoard::IsNonEmptyAndWithinBounds(const Frame& f, int x, int y) const {
  return IsWithinBounds(f, x, y, false) && Get(f, x, y) != nullptr;
}

bool BubbleBoard::HasNeighbor(const Frame& f, int index,
                              const std::vector<BubbleType>& types) const {
  for (const int neighbor : GetNeighbors(f, index, true))
    if (const Bubble* bubble = Get(f, neighbor))
      if (std::find(types.begin(), types.end(), bubble->Type) != types.end()) return true;
  return false;
}

// ---- islands

std::vector<std::vector<int>> BubbleBoard::GatherIslands(Frame& f, int startRow, int rows) const {
  // Occupied cells are marked first, then a chain is built from each one still marked. Clearing
  // the marks of the whole chain keeps a group from being reported twice. `rows` is the row at
  // which the scan stops; a chain may still reach below it.
  std::vector<std::vector<int>> islands;
  std::vector<bool> isPending(Count);
  for (int y = startRow; y < rows; ++y)
    for (int x = 0; x < Width - RowOffset(y); ++x)
      if (const Bubble* bubble = Get(f, x, y))
        isPending[static_cast<size_t>(bubble->BoardIndex)] = true;
  for (int index = startRow * Width; index < std::min<int>(rows * Width, Count); ++index) {
    if (!isPending[static_cast<size_t>(index)]) continue;
    const auto chain = MatchHelper::BuildChain(f, {}, index, true, -1, true);
    for (const ChainLink& link : chain) isPending[static_cast<size_t>(link.BoardIndex)] = false;
    if (IsChainAnchored(f, chain)) continue;
    auto& island = islands.emplace_back();
    for (const ChainLink& link : chain) island.push_back(link.BoardIndex);
  }
  return islands;
}

bool BubbleBoard::IsChainAnchored(Frame& f, const std::vector<ChainLink>& chain) const {
  // While the freeze count is above zero every group counts as held, so nothing falls.
  if (f.Global().BoardFreezeBubbleCount > 0) return true;
  const bool wallsHold = f.BasicGameConfig().Board.WallsAreAnchors;
  for (const ChainLink& link : chain) {
    const BoardCoord coord = GetCoord(link.BoardIndex);
    // One held bubble is enough for the whole chain: in the top row, of a type that acts as an
    // anchor, or, if walls hold, in the first or last cell of its row.
    if (coord.y < 1) return true;
    const Bubble* bubble = Get(f, link.BoardIndex);
    if (bubble && BubbleBehaviorManager::Get(bubble->Type).IsActingAsAnchor(f, bubble->entity))
      return true;
    if (wallsHold && (coord.x < 1 || coord.x >= Width - RowOffset(coord.y) - 1)) return true;
  }
  return false;
}

bool BubbleBoard::DetachIslands(Frame& f, int startRow, int rows) {
  // The groups are gathered before the first bubble goes, so detaching can't change which cells
  // belong to an island. The event is sent once, however many islands fall.
  const auto islands = GatherIslands(f, startRow, rows);
  if (islands.empty()) return false;
  for (const auto& island : islands)
    for (const int index : island) DetachBubble(f, index, false);
  f.Events().IslandDetached();
  return true;
}

void BubbleBoard::CullIslands(Frame& f, int startRow, int rows) {
  for (const auto& island : GatherIslands(f, startRow, rows)) {
    // An island that reaches below the new rows stays. With 3 rows of Width 10 from row 0, a
    // largest index of 29 lies in row 2 and the island goes; 30 lies in row 3 and it stays.
    if (*std::max_element(island.begin(), island.end()) / Width >= startRow + rows) continue;
    for (const int index : island) RemoveAt(f, index, true);
  }
}

void BubbleBoard::DetachBubble(Frame& f, int index, bool isWithoutScore) {
  Bubble* bubble = Get(f, index);
  // Bubbles already triggered or dead are left to the process that is ending them, so they aren't
  // detached a second time.
  if (!bubble || bubble->Triggered || bubble->Dead) return;
  // The behaviour runs while the bubble still has its cell and entity; Remove then ends both.
  BubbleBehaviorManager::Get(bubble->Type).DetachBubble(f, *bubble, isWithoutScore);
  Remove(f, bubble, true);
}

void BubbleBoard::DetachBubble(Frame& f, Bubble* bubble, bool isWithoutScore) {
  if (!bubble) return;
  if (bubble->BoardIndex < 0 || bubble->BoardIndex >= Count) {
    base::Log::Write(base::LogKind::Exception, "Trying to detach a bubble of type " +
                                                   base::NameOf(bubble->Type) +
                                                   " with an invalid board index.");
    return;
  }
  DetachBubble(f, bubble->BoardIndex, isWithoutScore);
}

// ---- shifting

void BubbleBoard::ShiftBoard(Frame& f, int rows, int& durationTicks) {
  // Moving first frees the top rows for the patterns. Culling follows the fill, so injection sees
  // only the bubbles that remain, and the movement comes last so that new and injected bubbles
  // slide in with the others.
  ShiftBubbleGrid(f, rows);
  PopulateBoardFromPatternRecursive(f, rows);
  CullIslands(f, 0, rows);
  HandleDynamicBubbleInjection(f, rows);
  DoBoardShiftMovement(f, rows, durationTicks);
  f.Events().ShiftBoard(rows);
}

void BubbleBoard::ShiftBubbleGrid(Frame& f, int rows) {
  // An odd shift swaps long and short rows. A bubble going from row 2 to row 3 therefore keeps its
  // offset and its X. The rows that would be pushed off the bottom must be empty, as Move doesn't
  // check the index.
  if (rows % 2 == 1) IsTopRowOffset = !IsTopRowOffset;
  // From the last cell, so that none lands on one that has yet to move.
  for (int index = Count - 1; index >= 0; --index)
    if (Bubble* bubble = Get(f, index)) Move(f, *bubble, index + rows * Width);
}

void BubbleBoard::DoBoardShiftMovement(Frame& f, int rows, int& durationTicks) {
  const FixedPoint drop = f.BasicGameConfig().Bubble.BubbleSize * HiveRatio * rows;
  const AssetRefRunnableDefinition shift = f.BasicGameConfig().Board.BubbleShiftRunnable;
  for (int index = 0; index < Count; ++index) {
    const Bubble* bubble = Get(f, index);
    if (!bubble) continue;
    const EntityHandle entity = bubble->entity;
    // The grid has already moved, so the cell's position is the goal, and the start lies the
    // height of the added rows above it.
    const FixedPoint endY = GetWorldCoord(f, index).Y;
    f.Add(entity, BubbleVerticalShiftStepState{.EndY = endY, .StartY = endY + drop});
    // The first update may come only in the next tick; until then the bubble must not show at its
    // goal.
    if (auto* pose = f.TryGet<Pose2D>(entity)) pose->Position.Y = endY + drop;
    Runnables::Run(f, shift, entity, false);
  }
  // Read from the shared definition and not from a bubble, so the duration is set even when the
  // board is empty.
  durationTicks = TimeExtensions::SecondsToTicks(
      RunnableExtensions::GetStep<BubbleVerticalShiftStep>(shift, f).Duration, f);
}

int BubbleBoard::GetLowestRowWithBubbles(const Frame& f) const {
  const auto cells = Bubbles(f);
  for (int index = Count - 1; index >= 0; --index)
    if (cells.begin()[index]) return index / Width;
  return -1;
}

int BubbleBoard::GetBoardBottomGap(const Frame& f) const {
  const int lowest = GetLowestRowWithBubbles(f);
  const int minRows = f.BasicGameConfig().Board.MinRows;
  // With MinRows 9, a lowest bubble in row 6 leaves a gap of 2, one in row 8 or below leaves 0,
  // and an empty board gives all 9.
  return lowest < 0 ? minRows : std::max(0, minRows - lowest - 1);
}

void BubbleBoard::DestroyAllBubbles(Frame& f) {
  const int delayPerRow = f.BasicGameConfig().Animations.GameOverBubbleDeathDelayPerRow;
  // This only sets delayed triggers; the cells stay filled for now. With Height 12 and a delay of
  // 3 per row, row 11 waits 3 and row 0 waits 36.
  for (int index = 0; index < Count; ++index)
    if (const Bubble* bubble = Get(f, index))
      behaviours::BaseBubbleBehaviour::SetDeathTrigger(
          f, bubble->entity, static_cast<uint16_t>((Height - index / Width) * delayPerRow));
}

}  // namespace simulation
