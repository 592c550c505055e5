// The objective of a match: what follows a move and a turn, who scores, who wins. One of five runs
// in a match, as the last of its systems.
#pragma once

#include <memory>

#include "simulation/schema/frame.h"

namespace simulation {

class ObjectiveTrackerSystem : public SignalSystem,
                               public ISignalOnScore,
                               public ISignalOnMoveComplete,
                               public ISignalOnTurnTimerComplete,
                               public ISignalOnPassTurn,
                               public ISignalOnTurnStarted {
 protected:
  static void TransitionToPlayer(Frame& f, PlayerHandle next);
  static void TransitionToOtherPlayer(Frame& f);
  static int GetOtherPlayerIndex(PlayerHandle player) { return 1 - player.Seat(); }
  static void AddStartingBubbles(Frame& f, BubblesPlayer& player);
  static void AddPerTurnBubbles(Frame& f, BubblesPlayer& player);
  static bool HasAvailableBubbles(const Frame& f);  // the active player can still move
  static void ScheduleNextMove(Frame& f);
  static void ScheduleFinishGame(Frame& f);

  // The turn's time is up, and no booster is at work: while one fires, its move ends the turn.
  virtual void OnTimeUp(Frame& f) = 0;

 private:
  void OnTurnTimerComplete(Frame& f) final;
};

// A race over rounds of two turns. Multiplier and laser play by it too.
class ScoreObjectiveTrackerSystem : public ObjectiveTrackerSystem {
 protected:
  void OnTurnStarted(Frame& f) override;
  void OnScore(Frame& f, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
               BubbleType type, uint8_t subType, bool colorize) override;
  void OnMoveComplete(Frame& f) override;
  void OnPassTurn(Frame& f) override { FinishTurn(f); }
  void OnTimeUp(Frame& f) override { FinishTurn(f); }

 private:
  static void FinishTurn(Frame& f);
};

class MultiplierObjectiveTrackerSystem : public ScoreObjectiveTrackerSystem,
                                         public ISignalOnPlayersInitialized,
                                         public ISignalOnMultiplierCollected {
  void OnPlayersInitialized(Frame& f) override;
  void OnMultiplierCollected(Frame& f) override;
  void OnScore(Frame& f, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
               BubbleType type, uint8_t subType, bool colorize) override;
};

// The launcher shows where the shot goes.
class LaserObjectiveTrackerSystem : public ScoreObjectiveTrackerSystem,
                                    public ISignalOnPlayersInitialized {
  void OnPlayersInitialized(Frame& f) override;
};

// Points hurt the other side. Who is out of hit points loses the round.
class BattleObjectiveTrackerSystem : public ObjectiveTrackerSystem,
                                     public ISignalOnPlayersInitialized,
                                     public ISignalBattleModeHeal {
 public:
  static int GetPlayerStartingHealth(const Frame& f, PlayerHandle player);

 private:
  void OnInit(Frame& f) override;
  void OnPlayersInitialized(Frame& f) override;
  void OnTurnStarted(Frame& f) override;
  void OnScore(Frame& f, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
               BubbleType type, uint8_t subType, bool colorize) override;
  void BattleModeHeal(Frame& f, int32_t amount) override;
  void OnMoveComplete(Frame& f) override;
  void OnPassTurn(Frame& f) override { FinishTurn(f, f.ActivePlayerRef()); }
  void OnTimeUp(Frame& f) override { FinishTurn(f, f.ActivePlayerRef()); }

  static FrameList<int32_t> PlayersHP(Frame& f);
  static void InitializeNewRound(Frame& f, PlayerHandle startingPlayer);
  static bool GetIsPlayersGraceTurn(Frame& f, PlayerHandle player);
  static bool TryKnockout(Frame& f, PlayerHandle player);
  static void FinishTurn(Frame& f, PlayerHandle player);
  static void FinishRound(Frame& f, int winningPlayerIndex);  // below 0: a draw
  static void FinishGame(Frame& f);
};

// One player, a limited supply of bubbles and a score to reach.
class SoloScoreObjectiveTrackerSystem : public ObjectiveTrackerSystem {
  void OnTurnStarted(Frame& f) override;
  void OnScore(Frame& f, PlayerHandle player, int32_t score, FixedVector2 position, int32_t source,
               BubbleType type, uint8_t subType, bool colorize) override;
  void OnMoveComplete(Frame& f) override;
  void OnPassTurn(Frame&) override {}
  void OnTimeUp(Frame&) override {}
  static bool TryFinishGameByScore(Frame& f);
};

struct ObjectiveTrackerSystemFactory {
  static std::unique_ptr<ObjectiveTrackerSystem> Create(ObjectiveTrackerType type);
};

}  // namespace simulation
