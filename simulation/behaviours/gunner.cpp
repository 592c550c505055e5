/*
 * The booster keeps its progress in GunnerLauncherState on the launcher entity: selecting adds it,
 * launching sets it to Sampling, and the firing step sets it to Firing and removes it when
 * cleared. While firing, each update looks at the cell under the aim and puts an InjectedType
 * bubble there if it may, until the projectiles or the turn time run out. The joker bubble matches
 * the jokers connected to it when it lands; their scoring and removal follow later, when a timer
 * on each runs out.
 */
#include "simulation/behaviours/gunner.h"

#include <algorithm>

#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/need.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/math_utils.h"
#include "simulation/rules/turn_timer.h"

namespace simulation::behaviours {

void GunnerBooster::OnSelected(Frame& f) const {
  // OnLaunched fetches this state without a test, so selection has to come before the launch.
  f.Add<GunnerLauncherState>(f.LauncherEntity());
  f.Launcher()->AllowTapAim = false;
  f.Launcher()->SnapToBoardIndex = true;
}

void GunnerBooster::OnDeselected(Frame& f) const {
  f.Remove<GunnerLauncherState>(f.LauncherEntity());
  f.Launcher()->AllowTapAim = true;
}

void GunnerBooster::OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType,
                               int delayTicks, FixedVector2 originPosition,
                               FixedVector2 destination, FixedPoint launchSpeed) const {
  BaseBubbleBehaviour::OnLaunched(f, bubble, angle, launchType, delayTicks, originPosition,
                                  destination, launchSpeed);
  // Set before the ultimate runs, because the firing step's Start moves the state on to Firing and
  // must not be overwritten.
  f.Get<GunnerLauncherState>(f.LauncherEntity()).firingState = GunnerFiringState::Sampling;
  RunUltimate<GunnerUltimateConfig>(f, bubble.entity);
}

bool GunnerBooster::IsValidTarget(const Frame& f, int boardIndex) const {
  // The list of replaceable types belongs to the firing step, so the step is looked up in the
  // configured runnable and asked.
  return RunnableExtensions::GetStep<GunnerProjectileFiringStep>(
             ActiveUltimate<GunnerUltimateConfig>(f).UltimateRunnable, f)
      .IsValidTarget(f, boardIndex);
}

// ---- the joker

void GunnerJoker::OnAttachedTo(Frame& f, Bubble& bubble, Bubble& other) const {
  BaseBubbleBehaviour::OnAttachedTo(f, bubble, other);
  static constexpr MatchQueryFilter Jokers[] = {{.Type = BubbleType::Joker, .SubType = {}},
                                                {.Type = BubbleType::GunnerJoker, .SubType = 0}};
  const auto group = MatchHelper::GetMatch(f, Jokers, bubble.BoardIndex);
  const int count = static_cast<int>(group.size());
  // Calculated on the raw fixed-point value, so the share keeps its fraction until ToInt. With a
  // multiplier of 1, an exponent of 2, a Score of 10 and 4 jokers, the total is 160 and each gets
  // 40. The group must not be empty, since its size is the divisor.
  const int64_t total = f.Global().ScoreMultiplier.Raw *
                        MathUtils::Pow(count, f.BasicGameConfig().Scoring.ScoreExponent) *
                        Need<GunnerJokerConfig>(f, BubbleType::GunnerJoker).Score;
  const int score = FixedPoint::FromRaw(total / count).ToInt();
  const int source = ScoreSourceOf(bubble);
  for (const ChainLink& link : group) {
    Bubble* matched = f.Board().Get(f, link.BoardIndex);
    // An earlier OnMatched in this loop may have changed the board, so each cell is looked up
    // afresh.
    if (!matched) continue;
    matched->Triggered = true;
    BubbleBehaviorManager::Get(matched->Type)
        .OnMatched(f, *matched, bubble, score, source, link.Depth);
  }
}

// Only stores the score and starts the timer; OnTimedComponentTriggered does the rest. The delay
// depends on the depth in the group and is at least 1.
void GunnerJoker::OnMatched(Frame& f, Bubble& bubble, Bubble&, int score, int scoreSource,
                            int depth) const {
  f.Add(bubble.entity, Score{.Source = scoreSource, .Value = score});
  f.Add(bubble.entity,
        Match{std::max<uint16_t>(1, AnimationHelper::MatchAnimationDelay(f, depth))});
}

void GunnerJoker::OnTimedComponentTriggered(Frame& f, EntityHandle entity,
                                            TimedComponentType) const {
  Bubble& bubble = f.Get<Bubble>(entity);
  // The score is copied, and the events, the neighbours and the scoring come before Remove, as
  // they still need the bubble and its place on the board.
  const Score score = f.Get<Score>(entity);
  f.Events().BubbleMatched(static_cast<uint16_t>(bubble.BoardIndex), bubble.Type, bubble.SubType);
  AlertNeighborOfMatch(f, bubble.BoardIndex, score.Source);
  f.Signals().OnScore(f.ActivePlayerRef(), score.Value, f.Get<Pose2D>(entity).Position,
                      score.Source, bubble.Type, bubble.SubType, true);
  f.Board().Remove(f, &bubble, true);
  // The removal may have cut other bubbles off.
  f.Global().CheckIslands = true;
}

}  // namespace simulation::behaviours

namespace simulation {

REGISTER_CLASS(GunnerProjectileFiringStep)

void GunnerProjectileFiringStep::Start(Frame& f, EntityHandle) const {
  f.Global().PlayerSelectionState.IsLauncherControllerEnabled = true;
  auto& state = f.Get<GunnerLauncherState>(f.LauncherEntity());
  state.firingState = GunnerFiringState::Firing;
  state.CurrentProjectileCount = ActiveUltimate<GunnerUltimateConfig>(f).ProjectilesToFire;
  state.TimeFreezeTimer =
      static_cast<int16_t>(TimeExtensions::SecondsToTicks(TimeFreezeDuration, f));
  // Holds the cells already tried; Clear frees it.
  f.AllocateList(state.CheckedIndicesPtr);
}

bool GunnerProjectileFiringStep::Update(Frame& f, EntityHandle) const {
  // In SoloScore the turn timer does not end the firing, only the projectile count does.
  const bool isTimed = f.GameConfig().ObjectiveTrackerType != ObjectiveTrackerType::SoloScore;
  if (isTimed && TurnTimerSystem::IsTimerComplete(f)) return true;
  auto& state = f.Get<GunnerLauncherState>(f.LauncherEntity());
  // Counts down to 0, switches the turn timer on and parks at -1, so that this happens once. A
  // start value of 3 does it on the third update.
  if (state.TimeFreezeTimer > 0) --state.TimeFreezeTimer;
  if (state.TimeFreezeTimer == 0) {
    f.Global().TimerActiveWhenBoardHot = true;
    state.TimeFreezeTimer = -1;
  }
  const auto target =
      static_cast<uint16_t>(f.Board().GetIndex(f, f.Launcher()->BallisticTarget, true));
  const auto checked = f.ListOf(state.CheckedIndicesPtr);
  if (checked.Contains(target)) return false;
  // Noted before the attempt, so a cell that was refused is not tried again in this volley. The
  // count goes down only after a successful change, and the step ends when it reaches 0.
  checked.Add(target);
  return ReplacedTargetIndex(f, target) && --state.CurrentProjectileCount == 0;
}

bool GunnerProjectileFiringStep::ReplacedTargetIndex(Frame& f, uint16_t targetIndex) const {
  // Not the spare slot of a short row: nothing reaches a bubble there.
  if (!f.Board().IsWithinBounds(f, targetIndex, false)) return false;
  const auto& config = ActiveUltimate<GunnerUltimateConfig>(f);
  Bubble* bubble = f.Board().Get(f, targetIndex);
  if (!bubble) {
    CreateBubble(f, targetIndex, config);
    return true;
  }
  // Cells that already hold the injected type are refused even if that type is in the list, and a
  // refusal costs no projectile.
  if (bubble->Type == InjectedType ||
      std::find(ReplaceableBubbles.begin(), ReplaceableBubbles.end(), bubble->Type) ==
          ReplaceableBubbles.end())
    return false;
  // Makes ExtraMove::OnMoveEnd skip its next colour step if it runs on this entity.
  if (bubble->Type != BubbleType::Normal)
    f.Add<IgnoreNextPostMoveBubbleColorChange>(bubble->entity);
  BubbleHelper::ReplaceBubble(f, *bubble, InjectedType, 0, true, false);
  ChangedBubble(f, targetIndex, config);
  return true;
}

void GunnerProjectileFiringStep::CreateBubble(Frame& f, uint16_t targetBoardIndex,
                                              const GunnerUltimateConfig& ultimateConfig) const {
  const auto created = BubbleBuilder::New()
                           .SetType(InjectedType)
                           .SetStartingBoardIndex(targetBoardIndex)
                           .SetHighlight(true)
                           .Build(f);
  // With no neighbour to hold it the new bubble is detached at once, but it still counts as a
  // change, with its event, score and healing.
  if (f.Board().GetNeighbors(f, targetBoardIndex, false).Count == 0)
    f.Board().DetachBubble(f, created.Bubble, false);
  ChangedBubble(f, targetBoardIndex, ultimateConfig);
}

void GunnerProjectileFiringStep::ChangedBubble(Frame& f, uint16_t targetIndex,
                                               const GunnerUltimateConfig& ultimateConfig) const {
  f.Events().GunnerBubbleCreated(targetIndex, InjectedType, uint8_t{0},
                                 ProjectileSpinAnimationRevolutions,
                                 ProjectileSpinAnimationDuration);
  // The score appears at the middle of the board, not at the changed cell. A value of 0 turns the
  // score off, and the same goes for the healing.
  if (ultimateConfig.ScorePerChange > 0)
    f.Signals().OnScore(f.ActivePlayerRef(), ultimateConfig.ScorePerChange,
                        f.Board().GetBoardMiddle(f, true), 1, BubbleType::GunnerBooster, uint8_t{0},
                        false);
  if (ultimateConfig.HealPerChange > 0) f.Signals().BattleModeHeal(ultimateConfig.HealPerChange);
}

// Gaps and replaceable bubbles are valid at any time. Other bubbles become valid during Firing, so
// the aim can pass over them; ReplacedTargetIndex then decides whether anything changes.
bool GunnerProjectileFiringStep::IsValidTarget(const Frame& f, int boardIndex) const {
  const Bubble* bubble = f.Board().Get(f, boardIndex);
  if (!bubble || std::find(ReplaceableBubbles.begin(), ReplaceableBubbles.end(), bubble->Type) !=
                     ReplaceableBubbles.end())
    return true;
  const auto* state = f.TryGet<GunnerLauncherState>(f.LauncherEntity());
  return state && state->firingState == GunnerFiringState::Firing;
}

void GunnerProjectileFiringStep::Clear(Frame& f, EntityHandle) const {
  auto* state = f.TryGet<GunnerLauncherState>(f.LauncherEntity());
  // OnDeselected may have removed the state already. Otherwise the list is freed first, because
  // its handle goes with the component.
  if (!state) return;
  f.FreeList(state->CheckedIndicesPtr);
  f.Remove<GunnerLauncherState>(f.LauncherEntity());
  f.Global().TimerActiveWhenBoardHot = false;
}

}  // namespace simulation
