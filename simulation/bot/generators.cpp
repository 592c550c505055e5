/*
 * Finds targets for four boosters by scoring cells, blocks of rows or cast angles with weights
 * from the active booster's bot config. Three generators collect raw weights first and then divide
 * by the highest, so that their best option has quality 1; SmashAIMovesGen returns its blended
 * score as it is. The active player must hold the booster that fits the generator, since
 * ActiveAIConfig throws otherwise. The frame is only read, and an empty result means that there is
 * no target.
 */
#include "simulation/bot/generators.h"

#include <algorithm>

#include "lockstep/physics/queries.h"
#include "simulation/behaviours/booster.h"
#include "simulation/rules/board.h"
#include "simulation/rules/chains.h"

namespace simulation {

using lockstep::FixedMath;

namespace {

// The first entry of a type counts. Types that aren't listed get the fallback, which differs from
// one generator to the next.
int PreferenceOf(const std::vector<BubbleWeightConfig>& preferences, BubbleType type,
                 int otherwise) {
  for (const BubbleWeightConfig& entry : preferences)
    if (entry.BubbleType == type) return entry.Weight;
  return otherwise;
}

}  // namespace

// ---- VadozedUzerororu

std::vector<BallisticBotMoveOption> VadozedUzerororuAIMovesGen::GetMoveOptions(const Frame& f) {
  const auto& config = ActiveAIConfig<DuvadovizAIConfig>(f);
  const BubbleBoard& board = f.Board();
  std::vector<BallisticBotMoveOption> options;
  FixedPoint highest;
  for (int x = 0; x < board.Width; ++x)
    for (int y = 0; y < board.Height; ++y) {
      // Every cell inside the board is a candidate, whether or not a bubble lies in it.
      if (!board.IsWithinBounds(f, x, y, false)) continue;
      int neighbors = 0;
      for (const int neighbor : board.GetNeighbors(f, x, y, false))
        neighbors += PreferenceOf(config.BubblePreferences, board.Get(f, neighbor)->Type,
                                  config.DefaultNeighborWeight);
      // Leaves out cells with nothing around them, and also those whose neighbours' weights cancel
      // out to 0. Height alone never makes a target.
      if (neighbors == 0) continue;
      // Row 0 is the top and gives 1. In a board of 20 rows, row 5 gives 0.75.
      const FixedPoint height = 1 - FixedPoint(y) / int{board.Height};
      const FixedPoint weight =
          config.RowHeightPreferenceCurve.Evaluate(height) * config.MaxRowHeightWeight +
          FixedPoint(neighbors);
      highest = FixedMath::Max(highest, weight);
      // Quality holds the raw weight until the loop below divides it, because the highest is known
      // only after all cells were visited.
      options.push_back({weight, x + y * board.Width});
    }
  // When no weight is above 0, dividing would fail or turn the order round, so all options count
  // as equally good.
  for (auto& option : options)
    option.Quality = highest > 0 ? option.Quality / highest : FixedPoint(1);
  return options;
}

// ---- VizodO

std::vector<BallisticBotMoveOption> VizodOAIMovesGen::GetMoveOptions(const Frame& f) {
  const auto& config = ActiveAIConfig<VizodOAIConfig>(f);
  const BubbleBoard& board = f.Board();
  const int rows = f.BasicGameConfig().Board.MinRows;
  const int height = ActiveUltimate<VizodOUltimateConfig>(f).RowsToConvert;
  // No block would fit, and blocks.back() and the maximum below need at least one.
  if (height > rows) return {};

  std::vector<int> rowWeights(static_cast<size_t>(rows));
  for (int y = 0; y < rows; ++y)
    for (int x = 0; x < board.Width; ++x) {
      const Bubble* bubble = board.Get(f, x, y);
      // Empty cells have a weight of their own, so a sparse row can be made more or less
      // attractive through the config.
      rowWeights[static_cast<size_t>(y)] +=
          bubble ? PreferenceOf(config.BubblePreferences, bubble->Type, config.DefaultBubbleWeight)
                 : config.EmptyPositionWeight;
    }
  std::vector<int> blocks;
  // Slides a window of height rows down the board one row at a time. With 12 rows and a height of
  // 3 that gives 10 blocks, which overlap.
  for (auto first = rowWeights.begin(); first + height <= rowWeights.end(); ++first) {
    int weight = 0;
    for (int i = 0; i < height; ++i) weight += first[i];
    blocks.push_back(weight);
  }
  // With the tray empty, the lowest block gains extra weight. This must happen before the maximum
  // is taken, so that no quality exceeds 1.
  if (f.ActivePlayer().BubbleTrayCount(f) == 0) blocks.back() += config.LastMoveBlockWeight;

  const int most = *std::max_element(blocks.begin(), blocks.end());
  std::vector<BallisticBotMoveOption> options;
  // The size before each push is the index of the block's first row. Multiplied by the width it
  // gives the leftmost cell of that row.
  for (const int weight : blocks)
    options.push_back({most >= 1 ? FixedPoint(weight) / most : FixedPoint(1),
                       static_cast<int>(options.size()) * board.Width});
  return options;
}

// ---- Rodiv

std::vector<DirectBotMoveOption> GizmoAIMovesGen::GetMoveOptions(const Frame& f) {
  struct Cast {
    FixedPoint Angle;
    std::vector<BubbleType> Bubbles;
    bool IsBlocked = false;
  };
  const auto& config = ActiveAIConfig<GizmoAIConfig>(f);
  const FixedPoint range = config.CastAngleRange * FixedMath::DegreesToRadians;
  const int steps = config.ScanStepsCount;
  const auto isBlocking = [&](BubbleType type) {
    return std::find(config.BlockingTypes.begin(), config.BlockingTypes.end(), type) !=
           config.BlockingTypes.end();
  };

  std::vector<Cast> casts;
  for (int i = 0; i < steps; ++i) {
    // Spreads the angles evenly around straight up, both ends included. A range of 80 degrees in 5
    // steps gives 50, 70, 90, 110 and 130. A single step goes straight up and avoids dividing by
    // steps - 1 = 0.
    Cast cast{.Angle = steps == 1 ? FixedMath::HalfPi
                                  : FixedMath::HalfPi - range / 2 + range / (steps - 1) * i};
    const auto hits = lockstep::PhysicsQueries2D::ShapeCast(
        f, f.LauncherPos(), 0, lockstep::CollisionShape2D::CreateCircle(config.CastRadius),
        FixedVector2::FromAngle(cast.Angle) * config.CastLength, -1);
    for (const auto& hit : hits) {
      const Bubble* bubble = f.TryGet<Bubble>(hit.Entity);
      if (bubble) cast.Bubbles.push_back(bubble->Type);
      // Whatever is hit without being a bubble is treated like a normal one. The flag is
      // overwritten at each hit, but the break keeps it set once something blocks; the blocking
      // bubble itself has already been counted.
      cast.IsBlocked = isBlocking(bubble ? bubble->Type : BubbleType::Normal);
      if (cast.IsBlocked) break;
    }
    casts.push_back(std::move(cast));
  }

  const bool areAllBlocked =
      std::all_of(casts.begin(), casts.end(), [](const Cast& c) { return c.IsBlocked; });
  std::vector<DirectBotMoveOption> options;
  FixedPoint highest;
  for (const Cast& cast : casts) {
    // Blocked casts and casts without bubbles are dropped as long as one cast is free. If all are
    // blocked, all are kept, so the booster still has somewhere to shoot.
    if (!areAllBlocked && (cast.IsBlocked || cast.Bubbles.empty())) continue;
    int sum = 0;
    for (const BubbleType type : cast.Bubbles)
      sum += PreferenceOf(config.BubblePreferences, type, 0);
    // 0 for straight up and 1 at either end of the range: with 80 degrees, 70 gives 20 / 40 = 0.5.
    const FixedPoint lean =
        range == 0 ? FixedPoint(0) : FixedMath::Abs(cast.Angle - FixedMath::HalfPi) / (range / 2);
    // The floor of 1 keeps every weight positive even when preferences are negative, so the
    // division by highest below can't hit zero.
    const FixedPoint weight = FixedMath::Max(
        1, config.AnglePreferenceCurve.Evaluate(lean) * config.MaxAngleWeight + FixedPoint(sum));
    highest = FixedMath::Max(highest, weight);
    options.push_back({weight, cast.Angle});
  }
  for (auto& option : options) option.Quality = option.Quality / highest;
  return options;
}

// ---- Riziv

std::vector<BallisticBotMoveOption> SmashAIMovesGen::GetMoveOptions(const Frame& f) {
  const auto& config = ActiveAIConfig<SmashAIConfig>(f);
  const BubbleBoard& board = f.Board();
  static constexpr MatchQueryFilter EmptyCells[] = {{}};
  const FixedPoint halfWidth = FixedPoint(int{board.Width}) / 2;
  const int bottom = board.Width * f.BasicGameConfig().Board.MinRows;
  // Marks cells already assigned to a region, so each region is built once, from the first of its
  // cells that the scan meets.
  std::vector<bool> isSeen(board.Count);
  std::vector<BallisticBotMoveOption> options;
  for (int column = 0; column < board.Width; ++column)
    for (int row = 0; row < board.Height; ++row) {
      const int first = board.GetIndex(column, row);
      if (!board.IsWithinBounds(f, column, row, false) || board.Get(f, first) ||
          isSeen[static_cast<size_t>(first)])
        continue;
      // A region of empty cells that hang together. Where a bubble could leave it, it is worth
      // less.
      const auto region = MatchHelper::BuildChain(f, EmptyCells, first, true, -1, true);
      // Both flags need the whole region, so they are settled in a loop of their own before any of
      // its cells is scored.
      bool reachesBottom = false, touchesWall = false;
      for (const ChainLink& link : region) {
        const int x = board.GetCoord(link.BoardIndex).x;
        isSeen[static_cast<size_t>(link.BoardIndex)] = true;
        reachesBottom |= link.BoardIndex >= bottom;
        touchesWall |= x == 0 || x == board.Width - 1;
      }
      // The penalties multiply: 0.5 for the bottom and 0.2 for the wall leave 0.5 * 0.8 = 0.4 for
      // every cell of the region, even for those far from either opening.
      const FixedPoint share = (reachesBottom ? 1 - config.OpenToBottomPenalty01 : FixedPoint(1)) *
                               (touchesWall ? 1 - config.OpenToWallPenalty01 : FixedPoint(1));
      for (const ChainLink& link : region) {
        const auto [x, y] = board.GetCoord(link.BoardIndex);
        const FixedPoint horizontal = (halfWidth - FixedPoint(x)) / halfWidth;
        const FixedPoint vertical =
            config.RowHeightPreferenceCurve.Evaluate(1 - FixedPoint(y) / int{board.Height});
        // At 1 only the height counts, at 0 only the column.
        const FixedPoint blend = config.HorizontalOrVertical;
        options.push_back({(blend * vertical + (1 - blend) * horizontal) * share, link.BoardIndex});
      }
    }
  return options;
}

}  // namespace simulation
