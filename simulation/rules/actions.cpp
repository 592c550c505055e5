/*
 * Moves the match along through one slot in the globals, NextAction with NextActionTicks. Update
 * counts the slot down, empties it and then runs the action, which may fill it again with its
 * successor. FinishMove, PassTurn and NextMove set no successor themselves: the match then rests
 * until a signal's listener or a player's move schedules one. Along the way the bubbles on the
 * board are told of turns and moves through the behaviour of their type.
 */
#include "simulation/rules/actions.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/knick_knacks.h"
#include "simulation/rules/players.h"
#include "simulation/rules/runnables.h"
#include "simulation/rules/turn_timer.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;

namespace {

// Hooks replace and kill bubbles while this walks, so each cell is read when its turn comes.
template <class Hook>
void ForEachBoardBubble(Frame& f, Hook&& hook) {
  // A bubble that a hook puts into a later cell is still visited in this pass, one put into an
  // earlier cell isn't.
  for (int index = 0; index < f.Board().Count; ++index)
    if (Bubble* bubble = f.Board().Get(f, index))
      hook(BubbleBehaviorManager::Get(bubble->Type), *bubble, index);
}

}  // namespace

void ActionSystem::Update(Frame& f) {
  ++f.Global().Ticks;
  // Ticks has already gone up, but the countdown stands still: a delay of 120 means 120 quiet
  // ticks.
  if (GameHelper::IsBoardHot(f)) return;
  // The slot is emptied before the action's body begins, so what the action schedules isn't wiped
  // afterwards.
  if (ShouldExecuteNextAction(f)) ExecuteAction(f, DequeueAction(f));
}

void ActionSystem::SetNextAction(Frame& f, GameAction action, int delayTicks) {
  if (action == GameAction::None)
    throw base::Error(base::ErrorKind::Argument,
                      "Don't call SetNextAction with None. User ClearNextAction instead!");
  // ShouldExecuteNextAction refuses anything below 1, so an action with delay 0 would sit in the
  // slot and never run.
  if (delayTicks < 1) throw base::Error("Delay ticks must be greater than 0!");
  f.Global().NextAction = action;
  f.Global().NextActionTicks = delayTicks;
}

// Asking uses up a tick, so a second call within the same tick would shorten the delay. A delay of
// 1 is due at the first call, one of 3 at the third.
bool ActionSystem::ShouldExecuteNextAction(Frame& f) {
  Globals& g = f.Global();
  if (g.NextAction == GameAction::None || g.NextActionTicks < 1) return false;
  return --g.NextActionTicks < 1;
}

GameAction ActionSystem::DequeueAction(Frame& f) {
  f.Global().NextActionTicks = 0;
  return std::exchange(f.Global().NextAction, GameAction::None);
}

void ActionSystem::ExecuteAction(Frame& f, GameAction action) {
  switch (action) {
    case GameAction::InitPlayers:
      return InitPlayersAction(f);
    case GameAction::StartGame:
      return StartGameAction(f);
    case GameAction::StartTurn:
      return StartTurnAction(f, true);
    case GameAction::ResolveBoard:
      return ResolveBoardAction(f);
    case GameAction::RefillBoard:
      return RefillBoardAction(f);
    case GameAction::FinishMove:
      return FinishMoveAction(f);
    case GameAction::PassTurn:
      return PassTurnAction(f);
    case GameAction::NextMove:
      return NextMoveAction(f);
    case GameAction::NextPlayer:
      return NextPlayerAction(f);
    case GameAction::FinishGame:
      return FinishGameAction(f);
    default:
      break;
  }
  // The slot is already empty here, so without an error the match would just stand still.
  throw base::Error::OutOfRange(
      "action", base::NameOf(action),
      "Action " + base::NameOf(action) + " does not exist in the execute action method switch!");
}

void ActionSystem::InitPlayersAction(Frame& f) {
  GameHelper::InitPlayers(f);
  // Without this flag nothing is scheduled, and the start has to come from elsewhere.
  if (f.GameConfig().Flags.AutoStartGame) SetNextAction(f, GameAction::StartGame, 120);
}

void ActionSystem::StartGameAction(Frame& f) {
  GameHelper::SetGameState(f, GameState::Started);
  // The first turn begins in the same tick, without passing through the slot. A tutorial starts it
  // without a banner.
  StartTurnAction(f, !f.RuntimeConfig().IsTutorial);
}

void ActionSystem::StartTurnAction(Frame& f, bool showBanner) {
  Globals& g = f.Global();
  // Reset before bubbles and listeners hear of the turn, so that they don't see the last turn's
  // numbers.
  g.CurrentTurnMoveCount = 0;
  g.ScoreMultiplier = 1;
  if (f.GameConfig().GetTurnsConfig(f).ClearBubblesOnTurnStart)
    f.ActivePlayer().ClearBubbleTray(f, false);
  NotifyBubblesTurnStart(f);
  g.PlayerSelectionState.IsLauncherControllerEnabled = true;
  f.Signals().OnTurnStarted();
  f.Signals().OnMoveStarted();
  f.Events().WaitingForPlayerAction();
  f.Events().TurnStarted(g.Player);
  if (showBanner) ShowTurnBanner(f);
}

void ActionSystem::ShowTurnBanner(Frame& f) {
  const auto* banner = f.FindAsset(f.BasicGameConfig().TurnBanner);
  if (!banner) throw base::Error(base::ErrorKind::KeyNotFound, "the match has no turn banners");
  Runnables::Run(f, banner->GetTurnBannerRunnable(f.GameConfig().ObjectiveTrackerType));
}

void ActionSystem::ResolveBoardAction(Frame& f) {
  f.Signals().OnResolveBoardStarted();
  // Replaces whatever a listener of the signal has scheduled. If the board has become hot by then,
  // the refill waits until it rests.
  SetNextAction(f, GameAction::RefillBoard, 1);
}

void ActionSystem::RefillBoardAction(Frame& f) {
  // Runs again after each shift, so bubbles that have lost their hold since the last pass come off
  // too.
  f.Board().DetachIslands(f, 0, f.Board().Height);
  if (!CheckGapAndRefillBoard(f)) SetNextAction(f, GameAction::FinishMove, 1);
}

bool ActionSystem::CheckGapAndRefillBoard(Frame& f) {
  const int rows = f.Board().GetBoardBottomGap(f);
  if (rows < 1) return false;
  int durationTicks = 0;
  f.Board().ShiftBoard(f, rows, durationTicks);
  // Comes back to look again instead of finishing: with a gap of 2 rows the board shifts by 2, and
  // only a pass that finds no gap lets RefillBoardAction schedule FinishMove.
  SetNextAction(f, GameAction::RefillBoard, 1);
  return true;
}

void ActionSystem::FinishMoveAction(Frame& f) {
  Globals& g = f.Global();
  if (g.IsBoosterActiveOnBoard) {
    f.ActivePlayer().ResetBooster(f);
    g.IsBoosterActiveOnBoard = false;
  }
  const TurnsConfig& turns = f.GameConfig().GetTurnsConfig(f);
  PlayerHelper::AddBubbles(f, g.Player.Seat(), turns.MoveBubbles, turns.TrayBubbleType, -1, false,
                           false);
  // Read after AddBubbles, so a sling that is loaded by then keeps the launcher usable.
  g.PlayerSelectionState.IsLauncherControllerEnabled = g.PlayerSelectionState.SlingState.IsLoaded;
  // Counted before the notifications, so after the first move of a turn hooks and listeners read a
  // CurrentTurnMoveCount of 1.
  ++g.MoveCount;
  ++g.CurrentTurnMoveCount;
  NotifyBubblesMoveEnd(f);
  f.Signals().OnMoveComplete();
  // Of the move just finished; after a battle's round nobody is active by now.
  f.Events().MoveCompleted(g.Player, f.Singleton<MoveStatisticsState>());
}

void ActionSystem::PassTurnAction(Frame& f) { f.Signals().OnPassTurn(); }

void ActionSystem::NextMoveAction(Frame& f) {
  // StartTurnAction sets it back to 1, so it grows only within a turn: with an increment of 1, the
  // third move counts threefold.
  f.Global().ScoreMultiplier += f.BasicGameConfig().Scoring.ScoreMultiplierIncrement;
  NotifyBubblesMoveStart(f);
  f.Signals().OnMoveStarted();
  f.Events().WaitingForPlayerAction();
}

void ActionSystem::NextPlayerAction(Frame& f) {
  // After a round that leaves nobody active, there is no turn to end.
  if (f.HasActivePlayer()) EndTurn(f, false);
  f.SetActivePlayer(f.Global().NextPlayer);
  // The delay must come to at least one tick, or SetNextAction throws. The new player is already
  // active while it runs.
  SetNextAction(f, GameAction::StartTurn,
                TimeExtensions::SecondsToTicks(f.BasicGameConfig().Animations.PostTurnDelay, f));
}

void ActionSystem::FinishGameAction(Frame& f) {
  EndTurn(f, true);
  GameHelper::EndGame(f);
}

void ActionSystem::EndTurn(Frame& f, bool isLastTurn) {
  Globals& g = f.Global();
  if (f.GameConfig().GetTurnsConfig(f).ClearBubblesOnTurnEnd)
    f.ActivePlayer().ClearBubbleTray(f, false);
  // Bubbles that stay on the board hear OnTurnEnd here and again at the end of this method, so
  // behaviours have to bear two calls for one turn.
  NotifyBubblesTurnEnd(f);
  // Raised before OnTurnEnded, so that listeners find this turn already counted.
  ++g.PlayerFinishedTurnsCount[g.Player.Seat()];
  f.Signals().OnTurnEnded();
  g.PlayerSelectionState.IsLauncherControllerEnabled = false;
  KnickKnacksHelper::RequestDeselectKnickKnack(f);
  f.Events().ClearBubbleSelection(g.Player, BubbleClearReason::TurnChange,
                                  FrameBool(BubbleHelper::IsBoosterLoaded(f)));
  // The base rules' duration, whatever rules are in force.
  const bool isOutOfTime = TurnTimerSystem::GetTurnTime(f) >=
                           TimeExtensions::SecondsToTicks(f.GameConfig().Turns.Duration, f);
  f.Events().TurnEnded(g.Player, FrameBool(isOutOfTime), FrameBool(isLastTurn));
  // Once more, for those that came in on OnTurnEnded.
  NotifyBubblesTurnEnd(f);
  // Comes last, to catch runnables that the hooks and listeners above have started.
  Runnables::StopAllRunnables(f);
}

void ActionSystem::NotifyBubblesTurnStart(Frame& f) {
  ForEachBoardBubble(
      f, [&](const auto& behaviour, Bubble& bubble, int) { behaviour.OnTurnStart(f, bubble); });
}
void ActionSystem::NotifyBubblesMoveStart(Frame& f) {
  ForEachBoardBubble(f, [&](const auto& behaviour, Bubble& bubble, int i) {
    behaviour.OnMoveStart(f, bubble, i);
  });
}
void ActionSystem::NotifyBubblesMoveEnd(Frame& f) {
  ForEachBoardBubble(
      f, [&](const auto& behaviour, Bubble& bubble, int i) { behaviour.OnMoveEnd(f, bubble, i); });
}
void ActionSystem::NotifyBubblesTurnEnd(Frame& f) {
  ForEachBoardBubble(
      f, [&](const auto& behaviour, Bubble& bubble, int) { behaviour.OnTurnEnd(f, bubble); });
}

}  // namespace simulation
