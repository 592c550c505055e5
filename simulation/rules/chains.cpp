/*
 * Searches the board for connected cells, predicts what shots would match, and runs the systems
 * for islands and falling bubbles. BuildChain does the walking and Filter decides which cells it
 * may enter; the match and prediction methods are calls to it with different settings. The fan
 * methods cast shots from the launcher at a row of angles and hand the cell that each reaches to
 * PredictChainSize. Apart from its scratch buffers the search keeps no state, and it only reads
 * the frame.
 */
#include "simulation/rules/chains.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"

namespace simulation {

// Works through the board one layer at a time, so a cell gets the smallest depth at which it can
// be reached. Without includeSelf the neighbours are layer 0 and the start cell isn't marked as
// visited; it stays out of the chain only if the filters refuse it, as they do for an empty cell
// when each names a type.
std::vector<ChainLink> MatchHelper::BuildChain(const Frame& f, Filters filters, int boardIndex,
                                               bool includeSelf, int maxDepth, bool enableFilters) {
  const BubbleBoard& board = f.Board();
  // Scratch of this one search; searches don't nest.
  thread_local std::vector<bool> isVisited;
  thread_local std::vector<int> layer, next;
  isVisited.assign(board.Count, false);
  layer.clear();
  if (includeSelf) {
    layer.push_back(boardIndex);
  } else {
    for (const int neighbor : board.GetNeighbors(f, boardIndex, true)) layer.push_back(neighbor);
  }

  std::vector<ChainLink> chain;
  for (int depth = 0; !layer.empty(); ++depth) {
    next.clear();
    // A maxDepth of 2 with includeSelf gives the cell and its direct neighbours, layers 0 and 1; a
    // maxDepth of 0 gives nothing.
    const bool isInDepth = maxDepth < 0 || depth < maxDepth;
    for (const int index : layer) {
      // Must stay ahead of the lookup in isVisited, which has no bounds check of its own.
      if (index < 0 || !board.IsWithinBounds(f, index, false)) continue;
      if (isVisited[static_cast<size_t>(index)]) continue;
      // Marked before the filter is asked, so a refused cell isn't tested again when another
      // neighbour leads to it.
      isVisited[static_cast<size_t>(index)] = true;
      if (!isInDepth || (enableFilters && !Filter(f, board, filters, index))) continue;
      chain.push_back({index, depth});
      for (const int neighbor : board.GetNeighbors(f, index, true)) next.push_back(neighbor);
    }
    // Swapping keeps the memory of both buffers for the next layer and the next search.
    std::swap(layer, next);
  }
  return chain;
}

bool MatchHelper::Filter(const Frame& f, const BubbleBoard& board, Filters filters,
                         int boardIndex) {
  const Bubble* bubble = board.Get(f, boardIndex);
  // With no filters the loop finds nothing, and the empty cell is refused.
  if (!bubble) {
    for (const auto& filter : filters)
      if (!filter.Type) return true;
    return false;
  }
  if (filters.empty()) return true;
  // A filter without a type never equals a bubble's type, so it can't let a bubble in.
  for (const auto& filter : filters)
    if (filter.Type == bubble->Type && (!filter.SubType || *filter.SubType == bubble->SubType))
      return true;
  return false;
}

std::vector<ChainLink> MatchHelper::GetMatch(const Frame& f, Filters filters, int boardIndex) {
  return BuildChain(f, filters, boardIndex, true, -1, true);
}

std::vector<ChainLink> MatchHelper::PredictChain(const Frame& f, Filters filters, int boardIndex) {
  return BuildChain(f, filters, boardIndex, false, -1, true);
}

// A Spiked neighbour rules out a match, whatever else is around, and the links come back empty.
// Otherwise links holds everything connected, but size stays 0 below two: one matching neighbour
// gives one link and size 0, two give size 2, since the landing bubble makes the third. Callers
// must therefore test size, not links.
MatchHelper::Prediction MatchHelper::PredictChainSize(const Frame& f, int subType, int boardIndex) {
  for (const int neighbor : f.Board().GetNeighbors(f, boardIndex, false))
    if (f.Board().Get(f, neighbor)->Type == BubbleType::Spiked) return {};
  const auto colour = static_cast<uint8_t>(subType);
  // The jokers name no colour and so connect to any shot.
  const MatchQueryFilter filters[] = {{BubbleType::Normal, colour},
                                      {BubbleType::ColorChanger, colour},
                                      {BubbleType::Joker, std::nullopt},
                                      {BubbleType::VizodOJoker, std::nullopt}};
  Prediction prediction{0, PredictChain(f, filters, boardIndex)};
  if (prediction.links.size() >= 2) prediction.size = static_cast<int>(prediction.links.size());
  return prediction;
}

// Stops at the first angle that reaches a cell with a match, so a hit early in the fan is cheap
// and a miss costs all steps.
bool MatchHelper::PossibleMatchExists(const Frame& f, int steps, FixedPoint startAngle,
                                      FixedPoint angleIncrement, uint8_t subType) {
  for (int i = 0; i < steps; ++i) {
    BubbleLauncher::Path path;
    uint16_t target = 0;
    if (BubbleLauncher::BuildLaunchAnimation(f, f.LauncherPos(), startAngle + angleIncrement * i,
                                             path, target) &&
        PredictChainSize(f, subType, target).size > 0)
      return true;
  }
  return false;
}

std::vector<uint8_t> MatchHelper::FindPossibleMatchSubtypes(const Frame& f, int steps,
                                                            FixedPoint startAngle,
                                                            FixedPoint angleIncrement) {
  // A path doesn't depend on the colour: each angle is cast once, and each cell that it reaches is
  // looked at once.
  std::vector<int> targets;
  for (int i = 0; i < steps; ++i) {
    BubbleLauncher::Path path;
    uint16_t target = 0;
    if (BubbleLauncher::BuildLaunchAnimation(f, f.LauncherPos(), startAngle + angleIncrement * i,
                                             path, target) &&
        std::find(targets.begin(), targets.end(), target) == targets.end())
      targets.push_back(target);
  }
  std::vector<uint8_t> colours;
  // With the colours in the outer loop the result is in ascending order, and the break lists each
  // colour once.
  for (int colour = 0; colour < f.GameConfig().Flags.NormalSubtypeColors; ++colour)
    for (const int target : targets)
      if (PredictChainSize(f, colour, target).size > 0) {
        colours.push_back(static_cast<uint8_t>(colour));
        break;
      }
  return colours;
}

std::vector<FixedPoint> MatchHelper::GetBoardScanAngles(const Frame&, int steps,
                                                        FixedPoint startAngle, FixedPoint range) {
  std::vector<FixedPoint> angles(static_cast<size_t>(std::max(steps, 0)));
  // Returning here also keeps the division below from meeting zero steps.
  if (angles.empty()) return angles;
  // The fan starts at its low edge and leaves out the high one. A range of 100 in 4 steps around
  // 0, if no limit applies, gives -50, -25, 0 and 25.
  const FixedPoint increment = range / steps;
  const FixedPoint low = BubbleLauncher::LimitAngle(startAngle - range / 2);
  const FixedPoint high = BubbleLauncher::LimitAngle(startAngle + range / 2);
  for (int i = 0; i < steps; ++i) {
    const FixedPoint angle = low + increment * i;
    if (angle <= high)
      angles[static_cast<size_t>(i)] = angle;  // the others stay 0, and are cast so
  }
  return angles;
}

std::vector<MatchHelper::Chain> MatchHelper::FindAllChains(const Frame& f, int steps,
                                                           FixedPoint startAngle, FixedPoint range,
                                                           bool trimEmptyChains) {
  std::vector<Chain> chains;
  const std::vector<uint8_t> colours = f.ActivePlayer().TrayNormalBubbleCounts(f);
  if (colours.empty()) return chains;

  struct Shot {
    BubbleLauncher::Path Path;
    FixedPoint Angle;
    int Target;
  };
  // Paths are the same for every colour, so each angle is cast once here and reused below. Angles
  // without a path are dropped.
  std::vector<Shot> shots;
  for (const FixedPoint angle : GetBoardScanAngles(f, steps, startAngle, range)) {
    Shot shot{{}, angle, 0};
    uint16_t target = 0;
    if (!BubbleLauncher::BuildLaunchAnimation(f, f.LauncherPos(), angle, shot.Path, target))
      continue;
    shot.Target = target;
    shots.push_back(std::move(shot));
  }
  for (const uint8_t colour : colours)
    for (const Shot& shot : shots) {
      Prediction prediction = PredictChainSize(f, colour, shot.Target);
      if (trimEmptyChains && prediction.size == 0) continue;
      // The path is copied because the next colour needs it again; the links belong to this
      // prediction alone and can be moved.
      chains.push_back(
          {shot.Path, prediction.size, shot.Angle, colour, std::move(prediction.links)});
    }
  return chains;
}

void CheckIslandsSystem::Update(Frame& f) {
  if (!f.Global().CheckIslands) return;
  // Cleared before the work, so a request raised while islands detach isn't lost but served in the
  // next update.
  f.Global().CheckIslands = false;
  f.Board().DetachIslands(f, 0, f.Board().Height);
}

// Adding and removing the component are the two places here that change DynamicBubbleCount, and
// they must stay a pair, or the count drifts.
void DetachedBubbleSystem::OnAdded(Frame& f, EntityHandle, DetachedBubble& detached) {
  ++f.Global().DynamicBubbleCount;
  detached.TTL = f.BasicGameConfig().Bubble.DetachedBubbleLifetime;
}

void DetachedBubbleSystem::OnRemoved(Frame& f, EntityHandle, DetachedBubble&) {
  --f.Global().DynamicBubbleCount;
}

void DetachedBubbleSystem::Update(Frame& f, EntityHandle entity, DetachedBubble& detached,
                                  PhysicalBody2D& body, Bubble& bubble) {
  // Counted down before the test: with a lifetime of 3 the third update ends it, unless the body
  // has fallen asleep earlier. What happens then is up to the bubble type's behaviour.
  --detached.TTL;
  if (body.IsAsleep || detached.TTL <= 0)
    behaviours::BubbleBehaviorManager::Get(bubble.Type).OnPhysicsSleep(f, entity);
}

}  // namespace simulation
