// How a turn goes. One action is scheduled at a time, with a delay in ticks that counts only while
// the board is quiet:
//
//   InitPlayers - StartGame - StartTurn: the player may shoot. The shot schedules
//   ResolveBoard - RefillBoard, again and again while rows are missing below - FinishMove.
//   Then the objective chooses NextMove of the same player, NextPlayer (and with it the next
//   StartTurn), or FinishGame.
//
// Whoever wants the match to go on schedules the next action; nobody runs one directly.
#pragma once

#include "simulation/schema/frame.h"

namespace simulation {

class ActionSystem : public UpdateSystem {
 public:
  // Replaces whatever was scheduled. None, and a delay below 1, are errors.
  static void SetNextAction(Frame& f, GameAction action, int delayTicks);

  // Ends the active player's turn.
  static void EndTurn(Frame& f, bool isLastTurn);

  static bool ShouldExecuteNextAction(Frame& f);
  static GameAction DequeueAction(Frame& f);
  static void ExecuteAction(Frame& f, GameAction action);

 private:
  void Update(Frame& f) override;

  static void InitPlayersAction(Frame& f);
  static void StartGameAction(Frame& f);
  static void ResolveBoardAction(Frame& f);
  static void RefillBoardAction(Frame& f);
  static void FinishMoveAction(Frame& f);
  static void PassTurnAction(Frame& f);
  static void StartTurnAction(Frame& f, bool showBanner);
  static void NextMoveAction(Frame& f);
  static void NextPlayerAction(Frame& f);
  static void FinishGameAction(Frame& f);

  static bool CheckGapAndRefillBoard(Frame& f);
  static void ShowTurnBanner(Frame& f);
  static void NotifyBubblesTurnStart(Frame& f);
  static void NotifyBubblesMoveStart(Frame& f);
  static void NotifyBubblesMoveEnd(Frame& f);
  static void NotifyBubblesTurnEnd(Frame& f);
};

}  // namespace simulation
