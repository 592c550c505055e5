/*
 * Measures a turn in simulation ticks and decides when the skip button may appear. TurnTimerSystem
 * adds up used ticks in the TurnTimerState singleton and raises a signal at the limit, on which
 * the objective tracker can end the turn. Matches, boosters and bonuses all go through AddTime,
 * which lowers the used ticks instead of raising the limit. SkippableTurnSystem keeps its own
 * countdown of idle ticks in a SkipState on the launcher entity. Both start afresh with
 * OnTurnStarted.
 */
#include "simulation/rules/turn_timer.h"

#include "simulation/rules/debug_log.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"

namespace simulation {

using lockstep::FixedMath;

void TurnTimerSystem::OnInit(Frame& f) { f.Singleton<TurnTimerState>(); }

// The clock stands still while the board is hot, unless the global flag keeps it running. The same
// flag also lifts the waiting condition in ProcessTurnTimer.
void TurnTimerSystem::Update(Frame& f) {
  if (!GameHelper::IsBoardHot(f) || f.Global().TimerActiveWhenBoardHot)
    ProcessTurnTimer(f, f.GameConfig(), GetState(f));
}

void TurnTimerSystem::ProcessTurnTimer(Frame& f, const GameConfig& config, TurnTimerState& state) {
  Globals& g = f.Global();
  if (g.GameState != GameState::Started) return;
  const TurnsConfig& turns = config.GetTurnsConfig(f);
  // Without the flag, time counts only if no action is pending and the player can act. A duration
  // of zero means a turn without a limit.
  const bool isWaiting =
      g.NextAction == GameAction::None && turns.Duration > 0 && InputHelper::IsWaitingForPlayer(f);
  if (!g.TimerActiveWhenBoardHot && !isWaiting) return;

  ++g.GameAnimationPhaseTicks;
  // The grace comes first and leaves TurnTimer alone: with a delay of 1 second at 60 ticks, 60
  // passes return here and the 61st is the first to count.
  if (FixedPoint(state.TurnTimerDelay) < turns.TurnTimerDelay * f.UpdateFPS()) {
    ++state.TurnTimerDelay;
    return;
  }
  ++state.TurnTimer;
  const FixedPoint limit = turns.Duration * f.UpdateFPS();
  // One tick ahead of the end: with 30 seconds at 60 ticks the limit is 1800 and this fires at
  // 1799. Extra time given afterwards can bring it round again.
  if (FixedPoint(state.TurnTimer + 1) == limit) {
    DebugLog::Line([] { return "Firing signal OnTurnTimerPreComplete"; });
    f.Signals().OnTurnTimerPreComplete();
  }
  if (FixedPoint(state.TurnTimer) >= limit) {
    f.Signals().OnTurnTimerComplete();
    // Set after the signal, so it replaces any value that the signal's handlers left there.
    g.NextActionTicks = 1;
  }
}

// With 100 ticks used, a gift of 300 leaves 0 and not -200, so a turn never gets longer than its
// full duration from now. The grace already spent is not given back.
void TurnTimerSystem::AddTime(Frame& f, int ticks) {
  TurnTimerState& state = GetState(f);
  state.TurnTimer = std::max(state.TurnTimer - ticks, 0);
  f.Events().TimeAdded();
}

int TurnTimerSystem::GetTurnTime(const Frame& f) {
  const auto* state = f.TrySingleton<TurnTimerState>();
  return state ? state->TurnTimer : 0;
}

bool TurnTimerSystem::IsTimerComplete(const Frame& f) {
  return FixedPoint(GetTurnTime(f)) >= f.GameConfig().GetTurnsConfig(f).Duration * f.UpdateFPS();
}

// Clears the grace, the used ticks and the match count together, so the extra time per match
// starts at its full size each turn.
void TurnTimerSystem::OnTurnStarted(Frame& f) { GetState(f) = {}; }

void TurnTimerSystem::OnMatch(Frame& f) {
  const ExtraTimePerMatchConfig& extra = f.BasicGameConfig().ExtraTimePerMatch;
  if (!extra.Enabled) return;
  TurnTimerState& state = GetState(f);
  // Each match in a turn brings less, down to a floor. Starting at 3 seconds, with 1 less each
  // time and a minimum of 1, matches bring 3, 2, 1, 1. The count goes up only afterwards, so the
  // first match gets the full amount.
  const FixedPoint seconds =
      FixedMath::Max(extra.StartTimePerMatch - extra.ReducedExtraTimePerMatch * state.TurnMatches,
                     extra.MinTimePerMatch);
  ++state.TurnMatches;
  AddTime(f, TimeExtensions::SecondsToTicks(seconds, f));
}

void TurnTimerSystem::OnExtraTimeCollected(Frame& f) {
  if (const auto* config =
          f.BasicGameConfig().FindConfig<ExtraTimeConfig>(f, BubbleType::ExtraTime))
    AddTime(f, TimeExtensions::SecondsToTicks(config->TimeToAdd, f));
}

void TurnTimerSystem::OnBoosterLaunched(Frame& f) {
  const ExtraTimePerBoosterLaunchConfig& extra = f.BasicGameConfig().ExtraTimePerBoosterLaunch;
  if (extra.Enabled) AddTime(f, TimeExtensions::SecondsToTicks(extra.TimePerLaunch, f));
}

void TurnTimerSystem::OnKnickKnackActivated(Frame& f) {
  const ExtraTimePerKnickKnackActivationConfig& extra =
      f.BasicGameConfig().ExtraTimePerKnickKnackActivation;
  if (extra.Enabled) AddTime(f, TimeExtensions::SecondsToTicks(extra.TimePerActivation, f));
}

// ---- the skip button

void SkippableTurnSystem::OnInit(Frame& f) {
  const auto* config = f.FindAsset(f.BasicGameConfig().SkipTurnButtonConfig);
  // Without the component added below there is nothing to update, and the handlers, which look it
  // up with TryGet, do nothing.
  if (!config || f.GameConfig().ObjectiveTrackerType == ObjectiveTrackerType::SoloScore)
    return f.Disable(*this);
  SkipState state;
  state.SkippableAfterInactivityDuration = config->ShowAfterInactiveDuration;
  f.Add(f.LauncherEntity(), state);
}

// Every call hides the button and starts the wait over, even if the permission stays as it was.
// OnHideSkipButton relies on that.
void SkippableTurnSystem::SetIsSkipAllowed(Frame& f, SkipState& state, bool allowed) {
  state.IsSkipAllowed = allowed;
  state.CanBeSkipped = false;
  state.Ticks = TimeExtensions::SecondsToTicks(state.SkippableAfterInactivityDuration, f);
}

void SkippableTurnSystem::OnTurnStarted(Frame& f) {
  if (auto* state = f.TryGet<SkipState>(f.LauncherEntity())) SetIsSkipAllowed(f, *state, true);
}

void SkippableTurnSystem::OnTurnEnded(Frame& f) {
  if (auto* state = f.TryGet<SkipState>(f.LauncherEntity())) SetIsSkipAllowed(f, *state, false);
}

void SkippableTurnSystem::OnHideSkipButton(Frame& f) {
  if (auto* state = f.TryGet<SkipState>(f.LauncherEntity()))
    SetIsSkipAllowed(f, *state, state->IsSkipAllowed);
}

void SkippableTurnSystem::Update(Frame& f, EntityHandle, SkipState& state) {
  if (!f.HasActivePlayer() || !state.IsSkipAllowed) {
    state.CanBeSkipped = false;
    return;
  }
  const bool isBusy = f.Singleton<GameInputState>().InputCommand != InputCommand::None ||
                      !InputHelper::IsWaitingForPlayer(f) || f.Launcher()->IsAiming ||
                      GameHelper::IsBoardHot(f);
  // Any activity refills the countdown, so only an unbroken idle stretch counts: for 5 seconds at
  // 60 ticks, 300 quiet updates in a row.
  if (isBusy)
    state.Ticks = TimeExtensions::SecondsToTicks(state.SkippableAfterInactivityDuration, f);
  else if (state.Ticks > 0)
    --state.Ticks;
  state.CanBeSkipped = state.Ticks == 0 || ShouldShowAndIgnoreTimer(f);
}

// Asks for the active player, so Update has to make sure first that there is one.
bool SkippableTurnSystem::ShouldShowAndIgnoreTimer(const Frame& f) {
  const PlayerSelectionState& selection = f.Global().PlayerSelectionState;
  return !GameHelper::IsBoardHot(f) &&
         (selection.IsLauncherControllerEnabled || !selection.ShowTwoStepConfirmation) &&
         !f.ActivePlayer().HasAnyBubblesInTray(f) && f.ActivePlayer().IsBoosterFullyCharged(f);
}

}  // namespace simulation
