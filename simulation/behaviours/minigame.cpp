/*
 * Runs a tapping game on top of a booster, from its selection to the last mark. OnSelected puts a
 * DadorovArarezezLauncher on the launcher entity, and the steps share it: two parallel lists,
 * cells and hits, indexed by target number, and the count of marks still open. The minigame step
 * fills the lists and brings up the marks one after another, a tapped or expired mark writes its
 * result there, and the wait step completes once the open count is zero. The component must
 * therefore outlast the steps; OnDeselected frees its lists and removes it.
 */
#include "simulation/behaviours/minigame.h"

#include <algorithm>

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/list_extensions.h"
#include "simulation/rules/math_utils.h"

namespace simulation::behaviours {

void DadorovArarezezBooster::OnSelected(Frame& f) const {
  f.Add<DadorovArarezezLauncher>(f.LauncherEntity());
}

// The lists are allocated only when the minigame starts, so a booster that is deselected earlier
// has none to free. They have to go before the component, because their handles vanish with it.
void DadorovArarezezBooster::OnDeselected(Frame& f) const {
  auto* launcher = f.TryGet<DadorovArarezezLauncher>(f.LauncherEntity());
  if (!launcher) return;
  if (launcher->TargetBoardIndicesPtr.IsAllocated()) f.FreeList(launcher->TargetBoardIndicesPtr);
  if (launcher->TargetsHitPtr.IsAllocated()) f.FreeList(launcher->TargetsHitPtr);
  f.Remove<DadorovArarezezLauncher>(f.LauncherEntity());
}

void DadorovArarezezBooster::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle,
                                        LaunchType launchType, int delayTicks,
                                        FixedVector2 originPosition, FixedVector2 destination,
                                        FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  RunUltimate<DadorovArarezezUltimateConfig>(f, bubble.entity);
  f.Signals().OnScore(f.ActivePlayerRef(),
                      ActiveUltimate<DadorovArarezezUltimateConfig>(f).ScoreOnActivation,
                      f.Get<Pose2D>(bubble.entity).Position, 0, bubble.Type, uint8_t{0}, false);
}

// ---- the bomb

namespace {

// Null when the bubble has no PlayerReference, and also when the player has no such ultimate
// configuration. In both cases the callers fall back to the configuration of the bubble type,
// which Need insists on.
const DadorovArarezezUltimateConfig* OwnersConfig(const Frame& f, const Bubble& bubble) {
  const auto* reference = f.TryGet<PlayerReference>(bubble.entity);
  return reference ? f.Global()
                         .Players[reference->ownPlayer.Seat()]
                         .GetUltimateConfig<DadorovArarezezUltimateConfig>(f)
                   : nullptr;
}

}  // namespace

int DadorovArarezezClusterBomb::GetGuaranteedHitSecondariesCount(Frame& f, Bubble& bubble) const {
  if (const auto* config = OwnersConfig(f, bubble)) return config->GuaranteedHitSecondariesCount;
  return Need<DadorovArarezezBombConfig>(f, bubble.Type).GuaranteedHitSecondariesCount;
}

// Guaranteed hits that found no target are made up by normal ones, so the sum stays the same. With
// 3 guaranteed hits desired, 1 achieved and 5 normal ones configured, the result is 3 + 5 - 1 = 7,
// and 7 + 1 is again 8.
int DadorovArarezezClusterBomb::GetNormalHitCount(Frame& f, Bubble& bubble,
                                                  int guaranteedHitsActualCount,
                                                  int guaranteedHitsDesiredCount) const {
  const auto* config = OwnersConfig(f, bubble);
  const int normal = config
                         ? config->NormalSecondariesCount
                         : Need<DadorovArarezezBombConfig>(f, bubble.Type).NormalSecondariesCount;
  return guaranteedHitsDesiredCount + normal - guaranteedHitsActualCount;
}

}  // namespace simulation::behaviours

namespace simulation {

using lockstep::FixedMath;

REGISTER_CLASS(DadorovArarezezStartSuperPowerAnimation)
REGISTER_CLASS(DadorovArarezezEndSuperPowerAnimation)
REGISTER_CLASS(DadorovArarezezSetLauncherStateStep)
REGISTER_CLASS(DadorovArarezezMiniGameStep)
REGISTER_CLASS(DadorovArarezezTargetStep)
REGISTER_CLASS(DadorovArarezezWaitAllElementsCompleteStep)

namespace {

DadorovArarezezLauncher& MiniGame(const Frame& f) {
  return f.Get<DadorovArarezezLauncher>(f.LauncherEntity());
}

}  // namespace

void DadorovArarezezSetLauncherStateStep::Execute(Frame& f, EntityHandle) const {
  MiniGame(f).State = LauncherState;
}

// ---- the minigame

int DadorovArarezezMiniGameStep::GetTotalDesiredTargetCount(
    const DadorovArarezezUltimateConfig& ultimateConfig) {
  // With a DesiredTargetCount of 5 and guaranteed amounts of 2 and 1, the total is 8: 5 marks to
  // tap and 3 cells that need no tap.
  int count = ultimateConfig.DesiredTargetCount;
  for (const auto& guaranteed : ultimateConfig.GuaranteedBubbles) count += guaranteed.Amount;
  return count;
}

// Lays out the whole game at once, before the first mark shows. The first `desired` cells become
// marks, the rest are guaranteed. With 8 cells and 5 desired, entries 0 to 4 start as not hit, 5
// to 7 as hit, and both counters are 5. If the board yields only 4 cells, all 4 are marks and none
// is guaranteed.
void DadorovArarezezMiniGameStep::OnStarted(Frame& f, EntityHandle) const {
  FrameRandom rng(RandomSeeds::GetMoveSeed(f));
  const std::vector<uint16_t> cells = SelectTargetPositions(f, rng, true);
  const int desired = ActiveUltimate<DadorovArarezezUltimateConfig>(f).DesiredTargetCount;
  const int count = static_cast<int>(cells.size());

  DadorovArarezezLauncher& game = MiniGame(f);
  game.NextTimeSegmentNumber = 0;
  const auto targets = f.AllocateList(game.TargetBoardIndicesPtr, count);
  const auto hits = f.AllocateList(game.TargetsHitPtr, count);
  for (const uint16_t cell : cells) {
    // Count() is read before the cell is added, so it is the index that this cell is about to get.
    // Adding the target first would shift the border by one.
    hits.Add(targets.Count() >= desired);  // the guaranteed ones count as hit from the start
    targets.Add(cell);
  }
  game.NonGuaranteedElementsCount = game.IncompleteElementsCount =
      static_cast<uint8_t>(std::min(count, desired));
}

// Draws cells by weight without putting them back. The first `desired` picks must keep their
// distance from recent ones; the guaranteed picks after them need not. The order of the result
// matters, since OnStarted tells marks from guaranteed cells by position alone.
std::vector<uint16_t> DadorovArarezezMiniGameStep::SelectTargetPositions(
    Frame& f, FrameRandom& rng, bool generateGuaranteed) const {
  const auto& ultimateConfig = ActiveUltimate<DadorovArarezezUltimateConfig>(f);
  const size_t desired = ultimateConfig.DesiredTargetCount;
  const size_t capacity = generateGuaranteed
                              ? static_cast<size_t>(GetTotalDesiredTargetCount(ultimateConfig))
                              : desired;
  auto handle = f.Board().GetAllValidTargetsOnBoard(
      f,
      [this](Frame& frame, BubbleBoard& board, const GameConfigData& config, int index) {
        return IsTargetValid(frame, board, config, index);
      },
      TargetTypeWeights, DefaultWeight);
  const auto list = f.ListOf(handle);
  // A copy of its own, so that picked cells can be erased from it and the frame's list is freed
  // before the drawing starts.
  std::vector<WeightedBoardIndex> valid(list.begin(), list.end());
  f.FreeList(handle);

  std::vector<uint16_t> selected;
  while (!valid.empty() && selected.size() < capacity) {
    std::vector<size_t> candidates;
    std::vector<int> weights;
    for (size_t i = 0; i < valid.size(); ++i) {
      if (selected.size() < desired &&
          IsTargetTooCloseToPreviousTargets(f, valid[i].index, selected))
        continue;
      candidates.push_back(i);
      weights.push_back(valid[i].weight);
    }
    // The cells left are all too close. Stopping here also forgoes the guaranteed picks, so a
    // short result holds marks only and no guaranteed cell slips into a mark's place.
    if (candidates.empty()) break;
    // The weighted draw gives a position among the candidates, which is mapped back to a position
    // in `valid` for the erase below.
    const size_t pick =
        candidates[static_cast<size_t>(MathUtils::WeightedRandomIndex(rng, weights))];
    selected.push_back(static_cast<uint16_t>(valid[pick].index));
    valid.erase(valid.begin() + static_cast<std::ptrdiff_t>(pick));
  }
  return selected;
}

bool DadorovArarezezMiniGameStep::IsTargetValid(const Frame& f, const BubbleBoard& board,
                                                const GameConfigData& config, int index) const {
  // Not the spare slot of a short row: nothing reaches a bubble there.
  if (!board.IsWithinBounds(f, index, false)) return false;
  // The bottom margin counts up from MinRows, the row from which a normal bubble that lands
  // without a match is illegal, and not from the end of the board.
  const auto [x, y] = board.GetCoord(index);
  if (x <= TargetBoardMargins.Left || x >= board.Width - TargetBoardMargins.Right ||
      y <= TargetBoardMargins.Top || y >= config.Board.MinRows - TargetBoardMargins.Bottom)
    return false;
  const Bubble* bubble = board.Get(f, index);
  if (!bubble) return board.HasNeighbor(f, index, AllowSpawnNearBubbles);
  return std::find(NonTargetableBubbleTypes.begin(), NonTargetableBubbleTypes.end(),
                   bubble->Type) == NonTargetableBubbleTypes.end();
}

// Compares only with the latest picks: with CheckDistanceAgainstTargets at 2 and five cells
// chosen, the fourth and fifth count, and a new cell may lie near the first again. A distance
// exactly equal to the minimum is still too close. Zero or a negative setting compares with
// nothing.
bool DadorovArarezezMiniGameStep::IsTargetTooCloseToPreviousTargets(
    const Frame& f, int cell, const std::vector<uint16_t>& selected) const {
  const BubbleBoard& board = f.Board();
  const FixedVector2 place = board.GetWorldCoord(f, cell);
  const size_t compared =
      std::min(selected.size(), static_cast<size_t>(std::max(CheckDistanceAgainstTargets, 0)));
  return std::any_of(selected.end() - static_cast<std::ptrdiff_t>(compared), selected.end(),
                     [&](uint16_t other) {
                       return FixedVector2::Distance(place, board.GetWorldCoord(f, other)) <=
                              MinTargetDistanceFromOthers;
                     });
}

// Sends the base's division time through the inverse of TargetRateCurve, so that the curve decides
// how closely the marks follow one another.
FixedPoint DadorovArarezezMiniGameStep::GetDivisionTime01(int index, int divisionCount) const {
  return FixedCurveExtensions::EvaluateInverted(
      TargetRateCurve, BaseTimedStep::GetDivisionTime01(index, divisionCount));
}

// With the default durations of 1 and 0.5 seconds, a curve value of 0.5 gives a mark 0.75 seconds.
FixedPoint DadorovArarezezMiniGameStep::GetTargetShrinkDuration(FixedPoint time01) const {
  return FixedMath::Lerp(StartShrinkDuration, FinishShrinkDuration,
                         TargetShrinkCurve.Evaluate(time01));
}

// Brings up one mark at most per call; if two are due, the second waits for the next call.
// Guaranteed cells never show, as the count leaves them out.
bool DadorovArarezezMiniGameStep::OnUpdated(Frame& f, EntityHandle, FixedPoint,
                                            FixedPoint time01) const {
  DadorovArarezezLauncher& game = MiniGame(f);
  const int count = game.NonGuaranteedElementsCount;
  const uint8_t next = game.NextTimeSegmentNumber;
  if (next >= count || !GetIsPastDivisionTime(time01, count, next)) return false;
  ++game.NextTimeSegmentNumber;
  FireTargetRunnable(f, next, f.ListOf(game.TargetBoardIndicesPtr)[next], time01);
  return false;
}

// Marks for which no tick was left are missed; nobody could tap them.
void DadorovArarezezMiniGameStep::OnEnded(Frame& f, EntityHandle) const {
  DadorovArarezezLauncher& game = MiniGame(f);
  const int unseen = game.NonGuaranteedElementsCount - game.NextTimeSegmentNumber;
  // Marks that never appeared can't count themselves down, so the wait step would never complete
  // without this. With 5 marks of which 3 were shown, 2 are taken off here, and the shown ones
  // take off themselves.
  game.IncompleteElementsCount = static_cast<uint8_t>(game.IncompleteElementsCount - unseen);
}

// Every mark is an entity of its own that serves as context for TargetRunnable. What differs
// between marks lies in its component, because the step objects are const and shared by them. The
// shrink duration is fixed here, by the moment of appearance.
void DadorovArarezezMiniGameStep::FireTargetRunnable(Frame& f, uint8_t targetNumber, uint16_t cell,
                                                     FixedPoint time01) const {
  const EntityHandle mark = f.Create();
  f.Add(mark,
        DadorovArarezezElementStepState{.TargetNumber = targetNumber,
                                        .TargetBoardIndex = cell,
                                        .TargetShrinkDuration = GetTargetShrinkDuration(time01)});
  Runnables::Run(f, TargetRunnable, mark, true);
}

// ---- a mark

FixedPoint DadorovArarezezTargetStep::GetDuration(Frame& f, EntityHandle contextEntity) const {
  return f.Get<DadorovArarezezElementStepState>(contextEntity).TargetShrinkDuration;
}

void DadorovArarezezTargetStep::OnStarted(Frame& f, EntityHandle contextEntity) const {
  f.Add<TapListener>(contextEntity);
}

bool DadorovArarezezTargetStep::OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint,
                                          FixedPoint) const {
  auto& tapListener = f.Get<TapListener>(contextEntity);
  if (tapListener.Fired) OnTap(f, contextEntity, tapListener);
  return false;
}

void DadorovArarezezTargetStep::OnTap(Frame& f, EntityHandle contextEntity,
                                      TapListener& tapListener) const {
  // Copied, because RunResultRunnable ends the mark while its number is still needed for the
  // score.
  const DadorovArarezezElementStepState mark =
      f.Get<DadorovArarezezElementStepState>(contextEntity);
  const FixedVector2 centre = f.Board().GetWorldCoord(f, mark.TargetBoardIndex);
  if (FixedVector2::Distance(tapListener.TapPosition, centre) > TapDistanceThreshold) {
    // A tap too far away is taken back, so that the mark stays open and can still be hit by a
    // later one.
    tapListener.Fired = false;
    return;
  }
  RunResultRunnable(true, f, contextEntity);
  AddScore(f, centre, mark.TargetNumber);
}

// A mark that ends without a valid tap is entered as a miss.
void DadorovArarezezTargetStep::OnEnded(Frame& f, EntityHandle contextEntity) const {
  RunResultRunnable(false, f, contextEntity);
}

void DadorovArarezezTargetStep::ClearState(Frame& f, EntityHandle contextEntity) const {
  f.Remove<TapListener>(contextEntity);
}

// The mark is gone afterwards, so each one counts once.
void DadorovArarezezTargetStep::RunResultRunnable(bool isSuccess, Frame& f,
                                                  EntityHandle contextEntity) {
  DadorovArarezezLauncher& game = MiniGame(f);
  f.ListOf(game.TargetsHitPtr)[f.Get<DadorovArarezezElementStepState>(contextEntity).TargetNumber] =
      isSuccess;
  --game.IncompleteElementsCount;
  Runnables::StopRunnable(f, contextEntity);
}

void DadorovArarezezTargetStep::AddScore(Frame& f, FixedVector2 targetPosition, int targetIndex) {
  // The source is the mark's number plus one, since 0 is what the activation score in OnLaunched
  // uses.
  f.Signals().OnScore(
      f.ActivePlayerRef(), ActiveUltimate<DadorovArarezezUltimateConfig>(f).ScorePerSuccessfulTap,
      targetPosition, targetIndex + 1, BubbleType::DadorovArarezezBooster, uint8_t{0}, false);
}

bool DadorovArarezezWaitAllElementsCompleteStep::Update(Frame& f, EntityHandle) const {
  return MiniGame(f).IncompleteElementsCount == 0;
}

}  // namespace simulation
