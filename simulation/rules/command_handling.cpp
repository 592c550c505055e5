/*
 * Carries out the commands that players send, seat by seat, once per update. Each command is first
 * tried against the kinds that anyone may send, then, if its sender is the active player and the
 * game waits for them, against the kinds reserved for that player. Most commands change the global
 * state directly or schedule an action for ActionSystem. Replacing the patterns is the exception:
 * the request is parked in PendingPatterns and carried out after all seats, once the board allows
 * it.
 */
#include "simulation/rules/command_handling.h"

#include "simulation/bot/ai_system.h"
#include "simulation/rules/actions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/patterns.h"

namespace simulation {

namespace {

// Null when the command is of another kind, which is what lets the chains of ifs below pick the
// right one.
template <class T>
const T* As(const lockstep::SimulationCommand& command) {
  return dynamic_cast<const T*>(&command);
}

}  // namespace

void DeterministicCommandSystem::Update(Frame& f) {
  const auto& commands = f.Context().Commands;
  // Stays within both counts, and the command list may be shorter still; a seat without a command
  // is skipped.
  for (int seat = 0; seat < std::min<int>(f.PlayerCount(), f.Global().Players.Count()); ++seat) {
    const auto* command =
        static_cast<size_t>(seat) < commands.size() ? commands[static_cast<size_t>(seat)] : nullptr;
    if (!command) continue;
    ExecuteFromAnyone(f, *command, seat);
    // Read after ExecuteFromAnyone, so this check sees the state as that call left it.
    const PlayerHandle player = f.Global().Players[seat].PlayerRef;
    if (player && player == f.Global().Player && InputHelper::IsWaitingForPlayer(f))
      ExecuteFromActivePlayer(f, *command, player);
  }
  // Comes after the loop, so a request made in this update can already be served in it.
  ReplacePendingPatterns(f);
}

// The refill takes the place of whatever is scheduled, so it may only begin while nothing is.
void DeterministicCommandSystem::ReplacePendingPatterns(Frame& f) {
  uint16_t& pending = f.Global().PendingPatterns;
  // Returning leaves the request in place, and it is tried again in the next update.
  if (pending == 0 || !f.HasActivePlayer() || GameHelper::IsBoardHot(f) ||
      !InputHelper::IsWaitingForPlayer(f))
    return;
  ReplacePatternsCommand command;
  // PendingPatterns holds the index plus one, with 0 for no request: 3 means pattern 2. It is
  // emptied before Execute, so a refused index isn't tried for ever.
  command.PatternIndex = std::exchange(pending, uint16_t{0}) - 1;
  command.Execute(f);
}

// The first kind that fits ends the search; a kind not listed does nothing here. Concede and win
// are ignored once the game has ended, so they can't overwrite its result.
void DeterministicCommandSystem::ExecuteFromAnyone(Frame& f,
                                                   const lockstep::SimulationCommand& command,
                                                   int seat) {
  const bool hasEnded = f.Global().GameState == GameState::Ended;
  if (const auto* clear = As<ClearTrayCommand>(command)) return clear->Execute(f);
  if (As<ConcedeCommand>(command)) return hasEnded ? void() : HandleConcedeCommand(f, seat);
  if (As<PauseGameCommand>(command)) return void(f.Global().IsPaused = true);
  if (As<UnpauseGameCommand>(command)) return void(f.Global().IsPaused = false);
  if (const auto* start = As<StartGameCommand>(command)) return start->Execute(f);
  if (const auto* patterns = As<ReplacePatternsCommand>(command)) {
    // A second request before the first is served replaces it. The index is narrowed to a byte
    // before one is added, so -1 becomes 255 and is stored as 256, which can't be mistaken for the
    // 0 of no request.
    if (f.HasActivePlayer() && f.Global().GameState == GameState::Started)
      f.Global().PendingPatterns =
          static_cast<uint16_t>(static_cast<uint8_t>(patterns->PatternIndex) + 1);
    return;
  }
  if (const auto* turns = As<ReplaceTurnsCommand>(command)) return turns->Execute(f);
  // The opponent is the other of two seats: 1 for seat 0, and 0 for seat 1.
  if (const auto* win = As<WinCheatCommand>(command))
    return hasEnded ? void() : win->Execute(f, seat, 1 - seat);
  if (const auto* refill = As<RefillKnickKnacksCommand>(command)) return refill->Execute(f);
  if (const auto* autoLoad = As<SetAutoLoadBubbleCommand>(command)) return autoLoad->Execute(f);
}

void DeterministicCommandSystem::ExecuteFromActivePlayer(Frame& f,
                                                         const lockstep::SimulationCommand& command,
                                                         PlayerHandle player) {
  if (As<PassTurnCommand>(command)) return HandlePassTurn(f, player);
  if (As<BoosterCheatCommand>(command)) return HandleBoosterCheat(f);
  if (const auto* hide = As<HideSkipButtonCommand>(command)) return hide->Execute(f);
}

// Fills in the whole result before EndGame, so that nothing there sees a winner or loser from
// earlier.
void DeterministicCommandSystem::HandleConcedeCommand(Frame& f, int player) {
  GameResolutionState& result = f.Global().GameResolutionState;
  result.IsSurrender = true;
  result.Draw = false;
  result.Loser = PlayerHandle::OfSeat(player);
  result.Winner = PlayerHandle::OfSeat(1 - player);
  GameHelper::EndGame(f);
}

// Only schedules the pass; the turn isn't changed within this call.
void DeterministicCommandSystem::HandlePassTurn(Frame& f, PlayerHandle player) {
  if (InputHelper::IsWaitingForPlayer(f) && player == f.Global().Player)
    ActionSystem::SetNextAction(f, GameAction::PassTurn, 1);
}

// ---- what commands do themselves. Where one makes no sense in this moment, it does nothing: it
// comes from outside.

void ClearTrayCommand::Execute(Frame& f) const {
  if (f.HasActivePlayer()) f.ActivePlayer().ClearBubbleTray(f, false);
}

void HideSkipButtonCommand::Execute(Frame& f) const { f.Signals().OnHideSkipButton(); }

void RefillKnickKnacksCommand::Execute(Frame& f) const {
  if (!f.HasActivePlayer()) return;
  const auto slots = f.ActivePlayer().KnickKnackSlotsList(f);
  // Every slot is set to 1 and reported, whether or not it was used up.
  for (int i = 0; i < slots.Count(); ++i) {
    slots[i].Amount = 1;
    f.Events().KnickKnack(KnickKnackEventType::Refilled, f.Global().Player,
                          static_cast<int16_t>(i));
  }
}

void ReplacePatternsCommand::Execute(Frame& f) const {
  const auto index = static_cast<uint8_t>(PatternIndex);
  // Checked before anything is touched, so an unknown index leaves the old board standing. A
  // negative one has wrapped round by now: -1 is 255.
  if (index >= f.GameDataCache().Patterns.size()) return;
  f.Global().PatternConfigIndex = index;
  f.Board().IsTopRowOffset = false;
  f.Board().DestroyAllBubbles(f);
  PatternMatcher::SetNextPattern(f, -1);
  ActionSystem::SetNextAction(f, GameAction::RefillBoard, 1);
  AiSystem::ResetState(f);  // a bot decides anew: its shot was meant for the old board
}

void ReplaceTurnsCommand::Execute(Frame& f) const {
  // Stored as one more than the index, 0 as 1 and 1 as 2; larger indices are ignored.
  if (Index <= 1) f.Global().StartingPlayerOverride = static_cast<uint8_t>(Index + 1);
}

void SetAutoLoadBubbleCommand::Execute(Frame& f) const {
  // The setting is taken only when the context has a record for this seat at this frame and the
  // seat has an entry in the list.
  const auto* record = f.Context().Players.FindStamped(Player.Seat(), f.Number());
  if (!record || Player.Seat() >= f.Global().AutoLoadOverride.Count()) return;
  // Off is written as 1 and not 0, so either choice differs from an entry that is still zero. The
  // record's tick is kept beside it.
  f.Global().AutoLoadOverride[Player.Seat()] = AutoLoadBubble ? 2 : 1;
  f.Global().AutoLoadOverrideRecord[Player.Seat()] = record->Tick;
}

void StartGameCommand::Execute(Frame& f) const {
  ActionSystem::SetNextAction(f, GameAction::InitPlayers, 1);
}

// The caller passes the sender's seat as the winner. The result is again complete before EndGame
// runs.
void WinCheatCommand::Execute(Frame& f, int winner, int loser) const {
  GameResolutionState& result = f.Global().GameResolutionState;
  result.Draw = false;
  result.Winner = PlayerHandle::OfSeat(winner);
  result.Loser = PlayerHandle::OfSeat(loser);
  GameHelper::EndGame(f);
}

}  // namespace simulation
