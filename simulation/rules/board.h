// The board: a hexagonal grid of bubbles that both players shoot at. Row 0 is the top. Long rows
// have `Width` cells, short ones `Width` - 1 and stand half a bubble to the right; which rows are
// short changes when the grid moves by an odd number.
//
//   index = x + y * Width. The last slot of a short row exists in the list, but no cell uses it.
//
// For a bubble on the board, its cell holds its entity and its BoardIndex names the cell. Add,
// Remove and what stands on them keep both sides together.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "simulation/schema/frame.h"

namespace simulation {

struct ChainLink;

struct BubbleBoard {
  struct BoardCoord {
    int x = 0;
    int y = 0;
  };
  // A special bubble that a new row is to bring.
  struct BubbleInjection {
    int BoardIndex = 0;
    const BubbleBoardInjectionConfig* Config = nullptr;
  };

  uint8_t Height = 0;
  uint8_t Width = 0;
  uint16_t Count = 0;        // cell slots
  FrameBool IsTopRowOffset;  // row 0 is a short one
  FrameListHandle<EntityHandle> BubblesPtr;
  FrameListHandle<FixedPoint> InjectionChancesPtr;  // by rule of GameConfig.BubbleInjectionConfigs

  static const FixedPoint HiveRatio;  // row pitch to bubble size

  static EntityHandle Create(Frame& f, const BoardConfig& config);

  // ---- cells
  FrameList<EntityHandle> Bubbles(const Frame& f) const { return f.ListOf(BubblesPtr); }
  Bubble* Get(const Frame& f,
              int index) const;  // none for an empty cell, and for an index outside the list
  Bubble* Get(const Frame& f, int x, int y) const { return Get(f, GetIndex(x, y)); }
  Bubble* Get(const Frame& f, FixedVector2 world) const;
  int GetIndex(int x, int y) const;  // -1 outside the list; accepts the spare slot of a short row
  int GetIndex(const Frame& f, FixedVector2 world, bool clamp) const;
  BoardCoord GetCoord(int index) const;
  BoardCoord GetCoord(const Frame& f, FixedVector2 world, bool clamp) const;  // the nearest cell
  int RowOffset(int row) const { return (row + (IsTopRowOffset ? 1 : 0)) % 2; }
  FixedVector2 GetWorldCoord(const Frame& f, int x, int y) const;  // the centre of a cell
  FixedVector2 GetWorldCoord(const Frame& f, BoardCoord coord) const {
    return GetWorldCoord(f, coord.x, coord.y);
  }
  FixedVector2 GetWorldCoord(const Frame& f, int index) const {
    return GetWorldCoord(f, GetCoord(index));
  }
  FixedVector2 GetWorldCoord(const Frame& f, const Bubble& bubble) const {
    return GetWorldCoord(f, bubble.BoardIndex);
  }
  FixedVector2 GetSnappedWorldCoord(const Frame& f, FixedVector2 world) const {
    return GetWorldCoord(f, GetCoord(f, world, true));
  }
  FixedVector2 GetSnappedWorldCoord(const Frame& f, int index) const {
    return GetWorldCoord(f, index);
  }
  bool IsWithinBounds(const Frame& f, int x, int y, bool limitByMinRows) const;
  bool IsWithinBounds(const Frame& f, int index, bool limitByMinRows) const;
  bool IsWithinBounds(const Frame& f, FixedVector2 world,
                      bool limitByMinRows) const;  // of the nearest cell
  bool IsValidBoardIndex(const Frame& f, int16_t index) const;
  FixedVector2 GetBoardMiddle(const Frame& f, bool snapToGrid) const;

  // ---- putting and taking
  void Add(Frame& f, Bubble& bubble, int index);  // doesn't look at what the cell held
  void Remove(Frame& f, Bubble* bubble, bool destroyEntity);
  void RemoveAt(Frame& f, int index, bool destroyEntity);
  void Move(Frame& f, Bubble& bubble, int index);

  // ---- neighbours, in one fixed order
  // The up to six cells around one, without allocating.
  struct Neighbors {
    int Indices[6];
    int Count = 0;
    const int* begin() const { return Indices; }
    const int* end() const { return Indices + Count; }
  };
  Neighbors GetNeighbors(const Frame& f, int x, int y, bool addEmptyNeighbors) const;
  Neighbors GetNeighbors(const Frame& f, int index, bool addEmptyNeighbors) const;
  template <class List>
  void AppendNeighborsTo(const Frame& f, int index, List& list, bool addEmptyNeighbors) const {
    for (const int neighbor : GetNeighbors(f, index, addEmptyNeighbors)) list.Add(neighbor);
  }
  bool HasAnyNeighbor(const Frame& f, int x, int y) const;
  bool IsNonEmptyAndWithinBounds(const Frame& f, int x, int y) const;
  bool HasNeighbor(const Frame& f, int index, const std::vector<BubbleType>& types) const;

  // ---- islands: groups that nothing holds any more
  std::vector<std::vector<int>> GatherIslands(Frame& f, int startRow, int rows) const;
  bool IsChainAnchored(Frame& f, const std::vector<ChainLink>& chain) const;
  bool DetachIslands(Frame& f, int startRow, int rows);  // they fall; true when there was one
  void CullIslands(Frame& f, int startRow, int rows);    // those wholly in the top rows just go
  void DetachBubble(Frame& f, int index, bool isWithoutScore);
  void DetachBubble(Frame& f, Bubble* bubble, bool isWithoutScore);

  // ---- moving the whole grid down, with new rows on top
  void ShiftBoard(Frame& f, int rows, int& durationTicks);
  void ShiftBubbleGrid(Frame& f, int rows);
  void DoBoardShiftMovement(Frame& f, int rows, int& durationTicks);
  int GetLowestRowWithBubbles(const Frame& f) const;  // -1 when the board is empty
  int GetBoardBottomGap(
      const Frame& f) const;         // rows to add so that the last row played in is reached
  void DestroyAllBubbles(Frame& f);  // at the end of the game, row by row from below

  // ---- filling rows from patterns (patterns.cpp)
  void PopulateBoardFromPattern(Frame& f, int rows);
  void PopulateBoardFromPatternRecursive(Frame& f, int rows);
  int CopyPatternToBoard(Frame& f, const PatternConfig& config, int boardY, int patternY,
                         int rowCount);
  int FirstEmptyRow(
      const Frame& f) const;  // the row of the first bubble; the last row when there is none

  // ---- special bubbles in new rows, and weighted choices of cells (injection.cpp)
  static void InitializeBubbleInjection(Frame& f, BubbleBoard& board);
  void HandleDynamicBubbleInjection(Frame& f, int rows);
  std::vector<int> GetValidRowInjectionPositions(const Frame& f, const GameConfig& config,
                                                 int rowIndex) const;
  int CountBubbleOfTypeInRow(const Frame& f, int rowIndex, BubbleType type) const;
  bool TryGetBubbleInjection(Frame& f, const BubbleBoardInjectionConfig& config,
                             std::vector<int>& positions, BubbleInjection& injection);
  static int TakeRandomInjectedPosition(Frame& f, std::vector<int>& list);  // -1 for an empty list
  // Up to `desiredAmount` different cells, drawn by weight.
  static void GetWeightedRandomIndices(Frame& f, FrameList<int32_t> result, int desiredAmount,
                                       const std::function<int(Frame&, int)>& indexToWeight);
  using IsTargetValid = std::function<bool(Frame&, BubbleBoard&, const GameConfigData&, int)>;
  // Every accepted cell with its weight, empty ones included. The caller frees the list.
  FrameListHandle<WeightedBoardIndex> GetAllValidTargetsOnBoard(
      Frame& f, const IsTargetValid& isTargetValid,
      const std::vector<BubbleWeightConfig>& weightConfigs, int defaultWeight);
};
LOCKSTEP_FIELDS(BubbleBoard, 401, Height, Width, Count, IsTopRowOffset, BubblesPtr,
                InjectionChancesPtr)

}  // namespace simulation
