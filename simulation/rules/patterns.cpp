/*
 * Fills the top rows of the board from patterns chosen by weight, using up each pattern from its
 * bottom row upwards. PatternState in the globals remembers the pattern, its random number and the
 * rows used, so a pattern begun in one call goes on in the next. When one runs out, SetNextPattern
 * looks for another whose bottom row touches the bubbles below it. A pattern must have been set
 * before PopulateBoardFromPattern is called.
 */
#include "simulation/rules/patterns.h"

#include <algorithm>
#include <cstdlib>

#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/builder.h"
#include "simulation/rules/math_utils.h"

namespace simulation {

namespace {

const PatternsList& ListInUse(const Frame& f) {
  const auto& lists = f.GameDataCache().Patterns;
  const size_t index = f.Global().PatternConfigIndex;
  if (index >= lists.size() || lists[index].empty())
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "the mode has no patterns in list " + std::to_string(index));
  return lists[index];
}

}  // namespace

void PatternMatcher::SetNextPattern(Frame& f, int topRow) {
  const PatternsList& list = ListInUse(f);
  const PatternData* fallback = nullptr;
  std::vector<const PatternData*> options;
  if (topRow < 0 || IsRowEmpty(f, topRow)) {
    // Draws once here and once more below over this single option, which then wins in any case.
    // Later random numbers depend on both draws.
    options.push_back(MathUtils::WeightedRandom(f.RNG(), list));
  } else {
    for (const PatternData& pattern : list) {
      const Fit fit = CanBeStablyAttached(f, topRow, *pattern.Config);
      if (fit.Fits && fit.Fully) options.push_back(&pattern);
      // The first pattern that holds the board's islands, but has some of its own with nothing
      // below, is kept in case no full fit turns up.
      if (fit.Fits && !fit.Fully && !fallback) fallback = &pattern;
    }
  }

  const PatternData* chosen = fallback;
  if (!options.empty()) {
    std::vector<int> weights;
    for (const PatternData* option : options) weights.push_back(option->Weight);
    chosen = options[static_cast<size_t>(MathUtils::WeightedRandomIndex(f.RNG(), weights))];
  } else if (!fallback) {
    chosen = MathUtils::WeightedRandom(f.RNG(), list);
  }
  PatternState& state = f.Global().PatternState;
  state.PatternRandom = f.RNG().NextInt(0, 32767);
  // Works only because the pointer leads into the list itself, not to a copy.
  state.PatternIndex = static_cast<int32_t>(chosen - list.data());
  state.PatternRowsUsed = 0;
}

PatternMatcher::Fit PatternMatcher::CanBeStablyAttached(const Frame& f, int topRow,
                                                        const PatternConfig& config) {
  const BubbleBoard& board = f.Board();
  const int width = board.Width;
  // The pattern's bottom row is a short one, the board's top row a long one.
  const auto pattern = GatherIslands(width - 1, [&](int x) {
    return config.Data[static_cast<size_t>(x + width * (config.Rows() - 1))] >= 0;
  });
  const auto top =
      GatherIslands(width, [&](int x) { return board.Get(f, x + topRow * width) != nullptr; });
  // Fits means that each island in the board's top row touches the pattern; Fully, that each
  // island in the pattern's bottom row touches the board.
  return {.Fits = AreAllIslandsStable(top, pattern, true),
          .Fully = AreAllIslandsStable(pattern, top, false)};
}

std::vector<PatternMatcher::Island> PatternMatcher::GatherIslands(
    int w, const std::function<bool(int)>& getter) {
  std::vector<Island> islands;
  bool isOpen = false;
  for (int x = 0; x < w; ++x) {
    const bool isFilled = getter(x);
    // Filled, filled, empty, filled gives 0 to 1 and 3 to 3: both ends belong to the island.
    if (isFilled && !isOpen) islands.push_back({x, x});
    if (isFilled) islands.back().End = x;
    isOpen = isFilled;
  }
  return islands;
}

bool PatternMatcher::AreAllIslandsStable(const std::vector<Island>& a, const std::vector<Island>& b,
                                         bool offset) {
  return std::all_of(a.begin(), a.end(), [&](Island island) {
    return std::any_of(b.begin(), b.end(),
                       [&](Island other) { return AreIslandsStable(island, other, offset); });
  });
}

bool PatternMatcher::AreIslandsStable(Island a, Island b, bool offset) {
  // The rows are shifted by half a cell: cell x of the short row touches x and x + 1 of the long
  // one. A short island 2 to 3 thus reaches long cells 2 to 4, and a long island 2 to 3 reaches
  // short cells 1 to 3.
  const int start = offset ? b.Start : b.Start - 1;
  const int end = offset ? b.End + 1 : b.End;
  return a.Start <= end && start <= a.End;
}

bool PatternMatcher::IsRowEmpty(const Frame& f, int row) {
  const BubbleBoard& board = f.Board();
  for (int x = 0; x < board.Width; ++x)
    if (board.Get(f, x + row * board.Width)) return false;
  return true;
}

// ---- the board's part

void BubbleBoard::PopulateBoardFromPattern(Frame& f, int rows) {
  PopulateBoardFromPatternRecursive(f, rows);
  // Waits until all rows are in, because a row copied later lies above the earlier ones and may be
  // what holds them.
  CullIslands(f, 0, rows);
}

int BubbleBoard::FirstEmptyRow(const Frame& f) const {
  const auto cells = Bubbles(f);
  // Gives the row of the first taken cell: at width 11, index 25 is row 2. An empty board gives
  // the last row, which SetNextPattern then finds empty.
  for (int index = 0; index < Count; ++index)
    if (cells.begin()[index]) return index / Width;
  return Height - 1;
}

void BubbleBoard::PopulateBoardFromPatternRecursive(Frame& f, int rows) {
  // The rows still to fill are the top ones. What an anchor holds may hang further down, so the
  // bubbles don't tell.
  while (rows > 0) {
    PatternState& state = f.Global().PatternState;
    const PatternConfig& pattern = *ListInUse(f)[static_cast<size_t>(state.PatternIndex)].Config;
    // With 5 rows wanted from a pattern of 8 with 2 used, pattern rows 1 to 5 go to board rows 0
    // to 4. With 10 wanted, the 6 unused ones go to board rows 4 to 9, and 4 are left for the next
    // pattern.
    const int rowCount = std::min(rows, pattern.Rows() - state.PatternRowsUsed);
    CopyPatternToBoard(f, pattern, rows - rowCount,
                       pattern.Rows() - rowCount - state.PatternRowsUsed, rowCount);
    state.PatternRowsUsed += rowCount;
    rows -= rowCount;
    if (rows > 0) PatternMatcher::SetNextPattern(f, FirstEmptyRow(f));
  }
}

int BubbleBoard::CopyPatternToBoard(Frame& f, const PatternConfig& config, int boardY, int patternY,
                                    int rowCount) {
  const int colours = f.GameConfig().Flags.NormalSubtypeColors;
  const int random = f.Global().PatternState.PatternRandom;
  for (int i = 0; i < rowCount; ++i) {
    const int y = boardY + i;
    // Every second row is one cell shorter; IsTopRowOffset tells whether row 0 is such a row.
    for (int x = 0; x < Width - ((y + (IsTopRowOffset ? 1 : 0)) & 1); ++x) {
      const int group = config.Data[static_cast<size_t>(x + Width * (patternY + i))];
      if (group == -1) continue;
      // One generator a cell, so that all cells of a group draw the same.
      const int seed = group + random;
      FrameRandom rng(seed);
      const auto& types = config.Groups.at(static_cast<size_t>(group)).Types;
      const int choice = rng.NextInt(0, static_cast<int>(types.size()));

      BubbleType type = BubbleType::Normal;
      int subType = 0, possibleSubTypes = -1;
      FixedPoint rotation;
      if (types.empty()) {
        // Group 3 with random number 1000 and 7 colours gives 3000 % 7 = 4.
        subType = std::abs(group * random) % colours;
      } else {
        const BubbleTypeDefinition& definition = types[static_cast<size_t>(choice)];
        type = definition.Type;
        possibleSubTypes = definition.SubTypes;
        if (BubbleHelper::IsColoredBubbleType(type)) {
          const auto options = BubbleHelper::SubTypeOptions(f, definition.SubTypes);
          const int drawn = rng.NextInt(0, static_cast<int>(options.size()));
          subType = options.empty() ? colours - 1 : options[static_cast<size_t>(drawn)];
        }
        rotation = lockstep::FixedMath::DegreesToRadians * definition.StartingRotation;
      }
      // The number holds for the whole pattern, so this step applies to all of its cells or to
      // none.
      if (random % 2 == 0)
        subType = BubbleHelper::InvertSubtype(type, static_cast<uint8_t>(subType));

      BubbleBuilder builder = BubbleBuilder::New();
      const int index = x + Width * y;
      builder.SetType(type)
          .SetSubType(subType)
          .SetStartingBoardIndex(index < Count ? index : -1)
          .SetAngle(rotation);
      if (type == BubbleType::ColorChanger)
        builder.OnAddComponents([&](Frame& frame, EntityHandle entity) {
          frame.Add(entity, PatternInfo{.GroupRandom = seed, .PossibleSubTypes = possibleSubTypes});
        });
      builder.Build(f);
    }
  }
  return std::max(rowCount, 0);
}

}  // namespace simulation
