/*
 * Builds the board, the shared counters and both players' lists, then waits for the players. Once
 * both seats have a player, it schedules InitPlayers a single time, which relies on the lists made
 * here.
 */
#include "simulation/rules/game_start.h"

#include "simulation/rules/actions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/debug_log.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/patterns.h"

namespace simulation {

void GameStartSystem::OnInit(Frame& f) {
  DebugLog::Line([] { return "GameStartSystem::OnInit"; });
  Globals& g = f.Global();
  const GameConfigData& config = f.BasicGameConfig();
  g.BubbleBoardEntity = BubbleBoard::Create(f, config.Board);
  g.TimedComponentHost = f.Create();
  g.Rounds = f.GameConfig().GetTurnsConfig(f).Rounds;
  g.ScoreMultiplier = config.Scoring.ScoreMultiplierInitial;
  // The pattern has to be chosen before the board can be filled from it.
  PatternMatcher::SetNextPattern(f, -1);
  f.Board().PopulateBoardFromPattern(f, config.Board.MinRows);
  GameHelper::InitArrays(f, 0);
  GameHelper::InitArrays(f, 1);
}

void GameStartSystem::OnPlayerDataSet(Frame& f, PlayerHandle player) {
  Globals& g = f.Global();
  // A seat beyond the player list is ignored rather than used as an index.
  if (player.Seat() >= g.Players.Count()) return;
  g.Players[player.Seat()].PlayerRef = player;
  DebugLog::Line([&] {
    const RuntimePlayer* data = f.GetPlayerData(player);
    return "Player data " + std::to_string(player.Seat()) + " index " + std::to_string(player.Raw) +
           ", is first " + (g.Players[0].PlayerRef == player ? "True" : "False") + ", " +
           (data ? data->PlayerName.value_or("") : "") + " [state: " + base::NameOf(g.GameState) +
           "]";
  });
  // PlayersInitialized keeps a returning player from scheduling the set-up again; that player's
  // handle has still been refreshed above.
  if (g.PlayersInitialized || !g.Players[0].PlayerRef || !g.Players[1].PlayerRef) return;
  g.PlayersInitialized = true;
  ActionSystem::SetNextAction(f, GameAction::InitPlayers, 1);
}

}  // namespace simulation
