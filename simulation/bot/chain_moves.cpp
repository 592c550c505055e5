/*
 * Turns angles scanned from the launcher into weighted bubble launches. The chain builder scores
 * what a shot would pop and adds a bonus when neighbouring angles hit the same chain, while the
 * single-shot builder scores a shot by the bubbles it lands beside. Both append raw weights to the
 * caller's list, which AiMoveBuilder::CalculateMoveWeights later scales as a whole. The missed
 * shot works the other way round: it starts from a launch already chosen and looks for a nearby
 * angle that pops nothing.
 */
#include "simulation/bot/chain_moves.h"

#include <algorithm>

#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/capped_list.h"

namespace simulation {

using lockstep::FixedMath;

namespace {

// The first entry of that type, or none.
const BubbleWeightConfig* EntryOf(const std::vector<BubbleWeightConfig>& entries, BubbleType type) {
  // The result points into the given vector and is valid only as long as that vector is unchanged.
  const auto found = std::find_if(entries.begin(), entries.end(),
                                  [&](const auto& entry) { return entry.BubbleType == type; });
  return found == entries.end() ? nullptr : &*found;
}

// With trimEmptyChains false the result also holds the angles that pop nothing, which
// GetMissedShotMove depends on.
std::vector<MatchHelper::Chain> Scan(const Frame& f, const AiContext& context,
                                     bool trimEmptyChains) {
  return MatchHelper::FindAllChains(f, context.Config.ChainScanSteps, FixedMath::HalfPi,
                                    FixedMath::HalfPi, trimEmptyChains);
}

// Compares the links pairwise, so both chains must already be sorted by cell. Unsorted, the same
// chain reached from two angles could look like two different ones.
bool IsSameChain(const MatchHelper::Chain& a, const MatchHelper::Chain& b) {
  return a.Subtype == b.Subtype && a.Size == b.Size &&
         std::equal(
             a.Links.begin(), a.Links.end(), b.Links.begin(), b.Links.end(),
             [](const ChainLink& x, const ChainLink& y) { return x.BoardIndex == y.BoardIndex; });
}

}  // namespace

// ---- chains

void AIChainMoveBuilder::AppendMoves(Frame& f, Moves& possibleMoves, const AiContext& context) {
  auto chains = Scan(f, context, true);
  std::vector<int> weights;
  for (auto& chain : chains) {
    weights.push_back(CalculateChainWeight(f, chain, context.Config));
    // By cell, so that two chains can be compared.
    std::sort(chain.Links.begin(), chain.Links.end(),
              [](const ChainLink& a, const ChainLink& b) { return a.BoardIndex < b.BoardIndex; });
  }
  // Needs a second pass: the difficulty of a shot is judged against chains on both sides of it,
  // and those must all have been sorted first.
  for (size_t i = 0; i < chains.size(); ++i)
    possibleMoves.push_back(std::make_unique<LaunchBubbleMove>(
        chains[i].Path, chains[i].Angle, chains[i].Subtype,
        weights[i] + GetShotDifficultyWeight(chains, static_cast<int>(i), context.Config)));
}

int AIChainMoveBuilder::CalculateChainWeight(const Frame& f, const MatchHelper::Chain& chain,
                                             const AiBotConfig& config) {
  thread_local CappedList<int> neighbors(6);  // matches run side by side
  const BubbleBoard& board = f.Board();
  const uint8_t own = f.ActivePlayer().BoosterColor;
  int weight = chain.Size;
  for (const ChainLink& link : chain.Links) {
    // The list is shared by all calls on this thread and must be emptied for each link. A bubble
    // that borders two links is therefore counted twice.
    neighbors.Clear();
    board.AppendNeighborsTo(f, link.BoardIndex, neighbors, false);
    for (const int neighbor : neighbors)
      if (const auto* entry = EntryOf(config.BubblesAddedWeight, board.Get(f, neighbor)->Type))
        weight += entry->Weight;
    const Bubble* bubble = board.Get(f, link.BoardIndex);
    // Added once per link, so it grows with the chain. Three links of the player's own colour at 2
    // each turn a size of 3 into 3 + 3 * 2 = 9. A link whose cell is empty gets the rival's
    // weight.
    weight += bubble && bubble->SubType == own ? config.SelfBoostingAddedWeight
                                               : config.RivalBoostingAddedWeight;
  }
  return weight;
}

int AIChainMoveBuilder::GetShotDifficultyWeight(const std::vector<MatchHelper::Chain>& chains,
                                                int shotChainIndex, const AiBotConfig& config) {
  const int steps = config.DifficultyScanSteps;
  const int from = std::max(shotChainIndex - steps, 0);
  const int to = std::min(shotChainIndex + steps, static_cast<int>(chains.size()) - 1);
  // A lone chain has nothing to be compared with. A scan width of 0 also ends here, which keeps
  // the division by 2 * steps below from dividing by zero.
  if (from == to) return 2 * steps;
  int same = 0;
  for (int i = from; i < to; ++i)
    same += i != shotChainIndex && IsSameChain(chains[static_cast<size_t>(shotChainIndex)],
                                               chains[static_cast<size_t>(i)]);
  // Places beyond either end of the list are not in same and so count as differing. With 2 steps
  // and one equal neighbour this is 3/4; a linear curve then grants 1/4 of EasyShotsAddedWeight,
  // which is 2 out of 8.
  const FixedPoint differing = FixedPoint(2 * steps - same) / (2 * steps);
  return ((1 - config.ShotDifficultyIncreaseCurve.Evaluate(differing)) *
          config.EasyShotsAddedWeight)
      .ToNearestInt();
}

std::unique_ptr<IMove> AIChainMoveBuilder::GetMissedShotMove(Frame& f,
                                                             const LaunchBubbleMove& selectedMove,
                                                             const AiContext& context) {
  const auto chains = Scan(f, context, false);
  const MatchHelper::Chain* nearest = nullptr;
  const auto distance = [&](const MatchHelper::Chain& chain) {
    return FixedMath::Abs(chain.Angle - selectedMove.Angle);
  };
  // Only chains without links are misses. Of two at the same distance the first one found stays.
  for (const auto& chain : chains)
    if (chain.Links.empty() && (!nearest || distance(chain) < distance(*nearest))) nearest = &chain;
  if (!nearest) return nullptr;
  // The weight of 0 has no effect, since the caller plays this move directly and doesn't draw it
  // from a list.
  return std::make_unique<LaunchBubbleMove>(nearest->Path, nearest->Angle, nearest->Subtype, 0);
}

// ---- single shots

void AISingleShotMoveBuilder::AppendMoves(Frame& f, Moves& possibleMoves,
                                          const AiContext& context) {
  if (f.ActivePlayer().BubbleTrayCount(f) == 0) return;
  const AiBotConfig& config = context.Config;
  const uint8_t subtype = GetBubbleSubtypeToShoot(f);
  const BubbleBoard& board = f.Board();
  for (const FixedPoint angle : MatchHelper::GetBoardScanAngles(
           f, config.ChainScanSteps, FixedMath::HalfPi, FixedMath::HalfPi)) {
    BubbleLauncher::Path path;
    uint16_t landing = 0;
    // An angle for which no launch can be built offers no shot.
    if (!BubbleLauncher::BuildLaunchAnimation(f, f.LauncherPos(), angle, path, landing)) continue;
    const auto neighbors = board.GetNeighbors(f, landing, false);
    // One killing bubble beside the landing cell rules out the whole angle, however good its other
    // neighbours are.
    if (std::any_of(neighbors.begin(), neighbors.end(), [&](int neighbor) {
          return BubbleHelper::IsKillingBubbleType(board.Get(f, neighbor)->Type);
        }))
      continue;
    // Adds one move per preferred neighbour. An angle that touches two of them stands in the list
    // twice, each time with that neighbour's weight, and so has two chances to be drawn.
    for (const int neighbor : neighbors)
      if (const auto* entry =
              EntryOf(config.SingleBubbleShotPreferences, board.Get(f, neighbor)->Type))
        possibleMoves.push_back(
            std::make_unique<LaunchBubbleMove>(path, angle, subtype, entry->Weight));
  }
}

uint8_t AISingleShotMoveBuilder::GetBubbleSubtypeToShoot(const Frame& f) {
  // A normal bubble already in the sling comes before the tray. A sling loaded with any other type
  // is passed over here.
  const BubbleSlingState& sling = f.Global().PlayerSelectionState.SlingState;
  if (sling.IsLoaded && sling.SelectedBubbleType == BubbleType::Normal)
    return sling.SelectedBubbleSubType;
  return f.ActivePlayer().TrayNormalBubbleCounts(f).at(0);
}

}  // namespace simulation
