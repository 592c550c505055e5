/*
 * Launching the booster starts its ultimate, whose firing step draws cells by weight, picks a
 * bubble type for each and creates one projectile entity per cell. EngineerProjectileState carries
 * all that a projectile needs through its own steps: the wait reads the delay, the flight reads
 * the duration, and the landing reads the type, position and radius. The landing replaces or
 * creates a bubble and may paint around it. The firing step goes on until none of the projectile
 * entities exists.
 */
#include "simulation/behaviours/engineer.h"

#include <algorithm>

#include "simulation/behaviours/booster.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

void EngineerBooster::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                                 int delayTicks, FixedVector2 originPosition,
                                 FixedVector2 destination, FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  RunUltimate<EngineerUltimateConfig>(f, bubble.entity);
}

}  // namespace simulation::behaviours

namespace simulation {

using lockstep::FixedMath;

REGISTER_CLASS(EngineerFiringStep)
REGISTER_CLASS(EngineerProjectileWaitStep)
REGISTER_CLASS(EngineerProjectileLaunchStep)

// ---- the volley

void EngineerFiringStep::Start(Frame& f, EntityHandle contextEntity) const {
  const auto& config = ActiveUltimate<EngineerUltimateConfig>(f);
  EngineerFiringState state;
  // The list is allocated into the local state before that is added to the entity; the other way
  // round, the component would hold a handle without a list.
  const auto projectiles = f.AllocateList(state.projectileEntitiesPtr);
  f.Add(contextEntity, state);

  // All cells are chosen before the first shot, so IsOccupied describes the board at the start of
  // the volley.
  const std::vector<Location> locations = GetLocations(f, config);
  // Each option counts down over the volley.
  Options replacements = config.BubblesToShootForReplacement,
          creations = config.BubblesToShootForEmptySpaces;
  const int count = static_cast<int>(locations.size());
  for (int i = 0; i < count; ++i) {
    const Location& location = locations[static_cast<size_t>(i)];
    // Occupied cells and gaps draw from separate lists, so using up the options of one leaves the
    // other as it was.
    const auto option =
        GetBubbleWeightConfigToShoot(f, config, location.IsOccupied ? replacements : creations);
    projectiles.Add(FireProjectile(f, config, i, count, option, location.Centre));
  }
}

std::vector<EngineerFiringStep::Location> EngineerFiringStep::GetLocations(
    Frame& f, const EngineerUltimateConfig& config) {
  // Only needed for the draw. The results are copied into a vector, and the frame list must be
  // freed before returning.
  FrameListHandle<int32_t> handle;
  const auto indices = f.AllocateList(handle);
  BubbleBoard::GetWeightedRandomIndices(
      f, indices, config.BubblesToAdd,
      [&](Frame& frame, int index) { return BoardIndexWeightFunction(frame, index, config); });
  std::vector<Location> locations;
  for (const int index : indices)
    locations.push_back({f.Board().Get(f, index) != nullptr, f.Board().GetWorldCoord(f, index)});
  f.FreeList(handle);
  return locations;
}

// Weight of a cell in the draw, where 0 rules it out. An occupied cell takes the weight of its
// type in BubblesToReplace; a gap adds up the weights of its neighbours. A weight for the row is
// then added. Neighbours worth 3 and 2 and a row weight of 2 give 7.
int EngineerFiringStep::BoardIndexWeightFunction(Frame& f, int index,
                                                 const EngineerUltimateConfig& config) {
  const BubbleBoard& board = f.Board();
  if (!board.IsWithinBounds(f, index, true)) return 0;
  int weight = 0;
  if (const Bubble* bubble = board.Get(f, index)) {
    const auto found =
        std::find_if(config.BubblesToReplace.begin(), config.BubblesToReplace.end(),
                     [&](const auto& entry) { return entry.BubbleType == bubble->Type; });
    if (found == config.BubblesToReplace.end()) return 0;
    weight = found->Weight;
  } else {
    const auto& avoided = config.BubblesToAvoidWhenNeighbouring;
    // Each neighbour is dereferenced without a test, so this relies on the list naming occupied
    // cells only.
    for (const int neighbor : board.GetNeighbors(f, index, false)) {
      const BubbleType type = board.Get(f, neighbor)->Type;
      // An avoided type merely adds nothing, even if it is also in BubblesToNeighbour. The gap can
      // still be chosen for its other neighbours.
      if (std::find(avoided.begin(), avoided.end(), type) != avoided.end()) continue;
      for (const BubbleWeightConfig& entry : config.BubblesToNeighbour)
        if (entry.BubbleType == type) weight += entry.Weight;
    }
    // Leaves before the row weight is added, which could otherwise make a gap without useful
    // neighbours eligible.
    if (weight == 0) return 0;
  }
  // Row 0 gives 0 and row MinRows - 1 gives 1: with 11 rows, row 5 gives 0.5. Rows beyond that go
  // above 1. MinRows must be greater than 1.
  const FixedPoint height =
      FixedPoint(board.GetCoord(index).y) / (f.BasicGameConfig().Board.MinRows - 1);
  const FixedPoint rowWeight = FixedMath::Lerp(config.MinMaxRowWeight.X, config.MinMaxRowWeight.Y,
                                               config.RowWeightDistribution.Evaluate(height));
  // A row weight may be negative. With a weight of 2 and a row weight of -3 the cell gets 0 and
  // drops out.
  return FixedMath::Max(0, rowWeight + FixedPoint(weight)).ToInt();
}

// Draws one option by weight and uses up one of its occurrences; an option with 2 can be drawn
// twice in a volley. If the draw yields nothing, the default bubble is shot.
AreaBubbleWeightConfig EngineerFiringStep::GetBubbleWeightConfigToShoot(
    Frame& f, const EngineerUltimateConfig& config, Options& options) {
  const AreaBubbleWeightConfig* drawn = MathUtils::WeightedRandom(f.RNG(), options);
  if (!drawn) return config.DefaultBubbleToShoot;
  // Copied first, because the erase below would leave the pointer at another entry or past the
  // end.
  const AreaBubbleWeightConfig option = *drawn;
  const auto entry = options.begin() + (drawn - options.data());
  if (--entry->occurrences == 0) options.erase(entry);
  return option;
}

EntityHandle EngineerFiringStep::FireProjectile(Frame& f, const EngineerUltimateConfig& config,
                                                int projectileIndex, int projectilesCount,
                                                const AreaBubbleWeightConfig& option,
                                                FixedVector2 location) const {
  const EntityHandle projectile = f.Create();
  // The index is made a FixedPoint before the division, as integers would always give 0. Ten
  // projectiles read the curve at 0, 0.1 and so on up to 0.9, never at 1. The state has to be on
  // the entity before Run, since the steps take their durations from it.
  f.Add(projectile,
        EngineerProjectileState{.paintRadius = option.SpawnRadius,
                                .type = option.BubbleType,
                                .projectileIndex = projectileIndex,
                                .projectilesCount = projectilesCount,
                                .delay = ProjectileFiringTimingCurve.Evaluate(
                                    FixedPoint(projectileIndex) / projectilesCount),
                                .duration = AnimationHelper::SplineAnimationDuration(
                                    f, f.LauncherPos(), location, config.ProjectileSpeed),
                                .targetLocation = location});
  Runnables::Run(f, config.ProjectileRunnable, projectile, true);
  return projectile;
}

// Relies on a projectile's entity being gone once its sequence is over. An empty volley is done at
// the first call.
bool EngineerFiringStep::Update(Frame& f, EntityHandle contextEntity) const {
  for (const EntityHandle projectile :
       f.ListOf(f.Get<EngineerFiringState>(contextEntity).projectileEntitiesPtr))
    if (f.Exists(projectile)) return false;
  return true;
}

void EngineerFiringStep::Clear(Frame& f, EntityHandle contextEntity) const {
  f.FreeList(f.Get<EngineerFiringState>(contextEntity).projectileEntitiesPtr);
}

// ---- one projectile

FixedPoint EngineerProjectileWaitStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  // The configured wait plus the projectile's own delay: 0.5 and 0.2 seconds make 0.7.
  return Duration + f.Get<EngineerProjectileState>(contextEntity).delay;
}

FixedPoint EngineerProjectileLaunchStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  return f.Get<EngineerProjectileState>(contextEntity).duration;
}

void EngineerProjectileLaunchStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  const auto& config = ActiveUltimate<EngineerUltimateConfig>(f);
  // A copy, because the calls below create bubbles and add components while still using it.
  const EngineerProjectileState state = f.Get<EngineerProjectileState>(contextEntity);
  if (config.AddScorePerBubble)
    f.Signals().OnScore(f.ActivePlayerRef(), config.ScorePerBubble, state.targetLocation, 1,
                        BubbleType::Engineer, uint8_t{0}, false);
  ChangeTarget(f, state);
  f.Events().OnEngineerBubbleAdded(state.targetLocation);
  // Radius 0 means that only the landing cell changes.
  if (state.paintRadius != 0) PaintInRadius(f, state, config);
}

void EngineerProjectileLaunchStep::ChangeTarget(Frame& f, const EngineerProjectileState& state) {
  // Asks the board again instead of trusting the choice at launch: a gap may have been filled
  // during the flight, or a bubble may have gone.
  if (Bubble* bubble = f.Board().Get(f, state.targetLocation)) {
    BubbleHelper::ReplaceBubble(f, *bubble, state.type, 0, true, true, OnNewBubbleCreated);
    return;
  }
  BubbleBuilder::New()
      .SetType(state.type)
      .SetStartingWorldPosition(state.targetLocation)
      .SetAddToBoard(true)
      .SetInjected(true)
      .SetHighlight(true)
      .OnAddComponents(OnNewBubbleCreated)
      .Build(f);
}

void EngineerProjectileLaunchStep::PaintInRadius(Frame& f, const EngineerProjectileState& state,
                                                 const EngineerUltimateConfig& config) {
  // The state holds a world position, while the radius search needs a cell index.
  const int landing = f.Board().GetIndex(f, state.targetLocation, true);
  const auto targets =
      behaviours::BaseBubbleBehaviour::GetBubblesInRadius(f, landing, state.paintRadius, false);
  BubbleHelper::PaintBubblesInRadius(f, state.type, 0, targets, config.PaintableBubbles,
                                     config.PaintEmptySpaces, OnNewBubbleCreated);
}

// Passed as the callback for replaced, built and painted bubbles alike, so all of them can
// alternate. The entity must already have its Bubble, from which SourceType is read.
void EngineerProjectileLaunchStep::OnNewBubbleCreated(Frame& f, EntityHandle entity) {
  const auto& config = ActiveUltimate<EngineerUltimateConfig>(f);
  if (!config.AlternateCreatedBubbles) return;
  GiveToActivePlayer(f, entity);
  f.Add(entity, AlternatingBubble{.SourceType = f.Get<Bubble>(entity).Type,
                                  .TargetType = config.AlternatingTargetBubbleType,
                                  .ScorePerAlternatedBubble = config.ScorePerAlternatedBubble,
                                  .OneShot = config.AlternateBubbleOnce});
}

}  // namespace simulation
