// The one search over the board: which cells hang together. Matches, islands, explosions and the
// prediction of shots all stand on it.
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "simulation/rules/shot_path.h"
#include "simulation/schema/frame.h"

namespace simulation {

struct ChainLink {
  int32_t BoardIndex = 0;
  int32_t Depth = 0;  // the layer of the search in which the cell was reached
  bool operator==(const ChainLink&) const = default;
};

// Accepts bubbles of a type, and of one colour when it names one. Without a type it accepts empty
// cells.
struct MatchQueryFilter {
  std::optional<BubbleType> Type;
  std::optional<uint8_t> SubType;
};

struct MatchHelper {
  using Filters = std::span<const MatchQueryFilter>;

  // A shot and what it would connect to.
  struct Chain {
    BubbleLauncher::Path Path;
    int32_t Size = 0;  // bubbles already there; 0 for no match
    FixedPoint Angle;
    uint8_t Subtype = 0;  // the colour shot
    std::vector<ChainLink> Links;
  };
  struct Prediction {
    int size = 0;
    std::vector<ChainLink> links;
  };

  // Breadth first, each cell's neighbours in the board's order. Without filters every bubble is
  // accepted and no empty cell; with `enableFilters` off every cell is. `maxDepth` below 0 is no
  // limit. A cell that isn't accepted ends the walk there.
  static std::vector<ChainLink> BuildChain(const Frame& f, Filters filters, int boardIndex,
                                           bool includeSelf, int maxDepth, bool enableFilters);
  static bool Filter(const Frame& f, const BubbleBoard& board, Filters filters, int boardIndex);

  static std::vector<ChainLink> GetMatch(const Frame& f, Filters filters,
                                         int boardIndex);  // with its own cell
  static std::vector<ChainLink> PredictChain(const Frame& f, Filters filters,
                                             int boardIndex);  // around an empty one
  // What a bubble of that colour would match when it landed there.
  static Prediction PredictChainSize(const Frame& f, int subType, int boardIndex);

  // ---- a fan of shots from the launcher
  static bool PossibleMatchExists(const Frame& f, int steps, FixedPoint startAngle,
                                  FixedPoint angleIncrement, uint8_t subType);
  static std::vector<uint8_t> FindPossibleMatchSubtypes(const Frame& f, int steps,
                                                        FixedPoint startAngle,
                                                        FixedPoint angleIncrement);
  static std::vector<FixedPoint> GetBoardScanAngles(const Frame& f, int steps,
                                                    FixedPoint startAngle, FixedPoint range);
  // Every colour of the active player's tray shot at every angle: by colour, then by angle.
  static std::vector<Chain> FindAllChains(const Frame& f, int steps, FixedPoint startAngle,
                                          FixedPoint range, bool trimEmptyChains);
};

// Lets fall what nothing holds any more, once a tick when somebody asked for it.
class CheckIslandsSystem : public UpdateSystem {
  void Update(Frame& f) override;
};

// Counts down the life of falling bubbles.
class DetachedBubbleSystem : public FilteredSystem<DetachedBubble, PhysicalBody2D, Bubble>,
                             public Added<DetachedBubble>,
                             public Removed<DetachedBubble> {
  void OnAdded(Frame& f, EntityHandle entity, DetachedBubble& detached) override;
  void OnRemoved(Frame& f, EntityHandle entity, DetachedBubble& detached) override;
  void Update(Frame& f, EntityHandle entity, DetachedBubble& detached, PhysicalBody2D& body,
              Bubble& bubble) override;
};

}  // namespace simulation
