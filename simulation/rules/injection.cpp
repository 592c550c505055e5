// The board's part in bringing special bubbles in with new rows, and its weighted choice of cells.
#include <algorithm>

#include "simulation/rules/board.h"
#include "simulation/rules/builder.h"
#include "simulation/rules/debug_log.h"
#include "simulation/rules/math_utils.h"

namespace simulation {

using lockstep::FixedMath;

// Draws a starting chance for each rule, between its two bounds. The list runs parallel to
// BubbleInjectionConfigs, and HandleDynamicBubbleInjection uses one index for both, so their order
// and length must agree.
void BubbleBoard::InitializeBubbleInjection(Frame& f, BubbleBoard& board) {
  const auto& rules = f.GameConfig().BubbleInjectionConfigs;
  const auto chances = f.AllocateList(board.InjectionChancesPtr, static_cast<int>(rules.size()));
  for (const auto& rule : rules)
    chances.Add(f.RNG().NextFixed(rule.MinChanceOnInit, rule.MaxChanceOnInit));
  DebugLog::Line([&] {
    std::string report = "==== DYNAMIC INJECTION INITIALIZATION ====\n";
    for (int i = 0; i < chances.Count(); ++i) {
      const auto& rule = rules[static_cast<size_t>(i)];
      report += "Injection chance for " + base::NameOf(rule.BubbleType) + " is " +
                ToString(chances[i]) + " (Chance range: " + ToString(rule.MinChanceOnInit) + " - " +
                ToString(rule.MaxChanceOnInit) + ")\n";
    }
    return report + "==== END OF REPORT ====";
  });
}

// Plans injections for rows rows-1 down to 0 and builds the bubbles only at the end. The chances
// live in the frame and carry over from row to row and from call to call, so a type that keeps
// missing becomes likelier.
void BubbleBoard::HandleDynamicBubbleInjection(Frame& f, int rows) {
  const auto& rules = f.GameConfig().BubbleInjectionConfigs;
  const auto chances = f.ListOf(InjectionChancesPtr);
  std::vector<BubbleInjection> planned;
  std::string report = "==== PATTERN DYNAMIC INJECTION REPORT ====\n";
  const auto tell = [&](auto&& makeText) {
    if (DebugLog::IsOn) report += makeText();
  };
  for (int row = rows - 1; row >= 0; --row) {
    std::vector<int> positions = GetValidRowInjectionPositions(f, f.GameConfig(), row);
    // A row without a usable cell leaves all chances as they are.
    if (positions.empty()) continue;
    tell([&] {
      return "Going over row " + std::to_string(row) + ". Row has " +
             std::to_string(positions.size()) + " valid positions.\n";
    });
    for (int i = 0; i < static_cast<int>(rules.size()); ++i) {
      const BubbleBoardInjectionConfig& rule = rules[static_cast<size_t>(i)];
      const auto tryInject = [&](FixedPoint chance) {
        BubbleInjection injection;
        // The roll comes first, so a failed one takes no cell and removes no bubble. A passed roll
        // can still fail when earlier rules have used up the row's positions.
        if (f.RNG().Next() > chance || !TryGetBubbleInjection(f, rule, positions, injection))
          return false;
        planned.push_back(injection);
        return true;
      };
      const int found = CountBubbleOfTypeInRow(f, row, rule.BubbleType);
      const size_t before = planned.size();
      if (found == 0 && !tryInject(chances[i])) {
        // Only a row that neither has the type nor receives it raises the chance. With 0.2, a
        // multiplier of 1.5 and an increase of 0.1 it becomes 0.4, and it stops at 1.
        chances[i] = FixedMath::Min(chances[i] * rule.OldChanceMultiplier + rule.ChanceIncrease, 1);
        tell([&] {
          return "Skipped bubble of type " + base::NameOf(rule.BubbleType) +
                 " and increased its chance to " + ToString(chances[i]) + ".\n";
        });
        continue;
      }
      // The count dates from before the injection, so a row with none that has just received one
      // also gets this second try. A row with one gets only this try, and a row with two or more
      // gets none.
      if (found < 2) tryInject(rule.SecondBubbleChance);
      tell([&] {
        return "Found [" + std::to_string(found) + "] and injected [" +
               std::to_string(planned.size() - before) + "] bubbles of type " +
               base::NameOf(rule.BubbleType) + " at chance " + ToString(chances[i]) +
               " and second bubble chance " + ToString(rule.SecondBubbleChance) + ".\n";
      });
      // Reached whenever the type was found or injected, whether or not the second try succeeded.
      chances[i] = rule.ChanceOnReset;
    }
  }
  // Building waits until all rows are planned, so the new bubbles are neither counted nor offered
  // as replaceable cells during the pass.
  for (const BubbleInjection& injection : planned)
    BubbleBuilder::New()
        .SetInjected(true)
        .SetType(injection.Config->BubbleType)
        .SetSubType(injection.Config->BubbleSubType)
        .SetStartingBoardIndex(injection.BoardIndex)
        .Build(f);
  DebugLog::Line([&] { return report + "==== END OF REPORT ===="; });
}

// Lists the cells of a row that may receive a bubble. An empty configuration list permits every
// type; otherwise an empty cell counts only if None is listed. An empty cell also needs a
// neighbour, so that no bubble is placed hanging on nothing.
std::vector<int> BubbleBoard::GetValidRowInjectionPositions(const Frame& f,
                                                            const GameConfig& config,
                                                            int rowIndex) const {
  const auto& replaceable = config.BubblesReplaceableByInjection;
  const auto mayReplace = [&](BubbleType type) {
    return replaceable.empty() ||
           std::find(replaceable.begin(), replaceable.end(), type) != replaceable.end();
  };
  std::vector<int> positions;
  // A shifted row is shorter by its offset: 11 wide with offset 1 leaves x from 0 to 9. The index
  // still uses the full width, so x 3 in row 2 is 25.
  for (int x = 0; x < Width - RowOffset(rowIndex); ++x) {
    const Bubble* bubble = Get(f, x, rowIndex);
    if (bubble ? mayReplace(bubble->Type)
               : mayReplace(BubbleType::None) && HasAnyNeighbor(f, x, rowIndex))
      positions.push_back(x + rowIndex * Width);
  }
  return positions;
}

int BubbleBoard::CountBubbleOfTypeInRow(const Frame& f, int rowIndex, BubbleType type) const {
  int count = 0;
  for (int x = 0; x < Width - RowOffset(rowIndex); ++x)
    if (const Bubble* bubble = Get(f, x, rowIndex)) count += bubble->Type == type;
  return count;
}

// The chosen cell leaves both the list and the board, so no later rule can pick it again in this
// row. The injection keeps a pointer to the rule, which must outlive the plan. Without a free
// position, nothing is changed.
bool BubbleBoard::TryGetBubbleInjection(Frame& f, const BubbleBoardInjectionConfig& config,
                                        std::vector<int>& positions, BubbleInjection& injection) {
  const int position = TakeRandomInjectedPosition(f, positions);
  if (position == -1) return false;
  RemoveAt(f, position, true);
  injection = {position, &config};
  return true;
}

int BubbleBoard::TakeRandomInjectedPosition(Frame& f, std::vector<int>& list) {
  if (list.empty()) return -1;
  // The upper bound is exclusive, so the draw always falls inside the list; the empty case has to
  // be handled before it.
  const auto chosen = list.begin() + f.RNG().NextInt(0, static_cast<int>(list.size()));
  const int position = *chosen;
  list.erase(chosen);
  return position;
}

// Picks up to desiredAmount different cells, each with a likelihood according to its weight. The
// result may be shorter than asked.
void BubbleBoard::GetWeightedRandomIndices(Frame& f, FrameList<int32_t> result, int desiredAmount,
                                           const std::function<int(Frame&, int)>& indexToWeight) {
  result.Clear();
  std::vector<int> weights;
  for (int i = 0; i < f.Board().Count; ++i) weights.push_back(indexToWeight(f, i));
  for (int n = std::min(desiredAmount, static_cast<int>(weights.size())); n > 0; --n) {
    const int index = MathUtils::WeightedRandomIndex(f.RNG(), weights);
    // Drawing a weight of zero means that nothing with weight is left. With weights 0, 3 and 1 and
    // three wanted, cells 1 and 2 are taken and the third draw ends the search.
    if (weights[static_cast<size_t>(index)] == 0) return;
    result.Add(index);
    // A zero weight takes the cell out of further draws while the indices of the others stay put.
    weights[static_cast<size_t>(index)] = 0;
  }
}

// Returns a list allocated in the frame, which the caller has to free. It has room for every cell
// of the board.
FrameListHandle<WeightedBoardIndex> BubbleBoard::GetAllValidTargetsOnBoard(
    Frame& f, const IsTargetValid& isTargetValid,
    const std::vector<BubbleWeightConfig>& weightConfigs, int defaultWeight) {
  FrameListHandle<WeightedBoardIndex> handle;
  const auto targets = f.AllocateList(handle, Count);
  for (int i = 0; i < Count; ++i) {
    if (!isTargetValid(f, *this, f.BasicGameConfig(), i)) continue;
    // Empty cells and types without an entry keep the default. If a type is listed twice, its
    // first entry counts.
    int weight = defaultWeight;
    if (const Bubble* bubble = Get(f, i)) {
      const auto entry =
          std::find_if(weightConfigs.begin(), weightConfigs.end(),
                       [&](const auto& config) { return config.BubbleType == bubble->Type; });
      if (entry != weightConfigs.end()) weight = entry->Weight;
    }
    targets.Add({i, weight});
  }
  return handle;
}

}  // namespace simulation
