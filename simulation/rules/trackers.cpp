/*
 * Decides, for each mode, what points do, which bubbles a turn brings and when the match is over.
 * At the start of a turn the tray is filled; scores then change points or health; after each move
 * the tracker schedules the next move, the other player's turn or the end of the game. None of
 * this happens at once: it is handed to ActionSystem as the next action with a delay in ticks.
 * Scores, winner and remaining rounds are shared through the globals, while multipliers and health
 * lie in singletons of their own.
 */
#include "simulation/rules/trackers.h"

#include "simulation/rules/actions.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/players.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/bot_config.h"

namespace simulation {

namespace {

template <class T>
const T& TrackerConfigOf(const Frame& f) {
  // The mode refers to its tracker config by id only. If no asset of type T is found under it,
  // this throws, so callers can use the result unchecked.
  const auto* config = f.FindAsset<T>(f.GameConfig().ObjectiveTrackerConfig.Id);
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "the mode has no " + base::ClassName(typeid(T)));
  return *config;
}

// What is still on its way when somebody gives up may bring points. They come too late: the result
// is told.
bool Counts(const Frame& f, int32_t score) {
  // A score of 0 is dropped as well, so it sends no event.
  return score != 0 && f.Global().GameState != GameState::Ended;
}

}  // namespace

std::unique_ptr<ObjectiveTrackerSystem> ObjectiveTrackerSystemFactory::Create(
    ObjectiveTrackerType type) {
  switch (type) {
    case ObjectiveTrackerType::Score:
      return std::make_unique<ScoreObjectiveTrackerSystem>();
    case ObjectiveTrackerType::Battle:
      return std::make_unique<BattleObjectiveTrackerSystem>();
    case ObjectiveTrackerType::Multiplier:
      return std::make_unique<MultiplierObjectiveTrackerSystem>();
    case ObjectiveTrackerType::Laser:
      return std::make_unique<LaserObjectiveTrackerSystem>();
    case ObjectiveTrackerType::SoloScore:
      return std::make_unique<SoloScoreObjectiveTrackerSystem>();
  }
  // Reached only by a value that no case names, since each case returns.
  throw base::Error("Unknown objective tracker config type. Unable to create system.");
}

// ---- common

void ObjectiveTrackerSystem::TransitionToPlayer(Frame& f, PlayerHandle next) {
  // Only notes who is next. Global().Player is left alone here, so code that runs before the
  // action still sees the old player.
  f.Global().NextPlayer = next;
  ActionSystem::SetNextAction(f, GameAction::NextPlayer, 1);
}

void ObjectiveTrackerSystem::TransitionToOtherPlayer(Frame& f) {
  // Reckons from the current player, so there must be one. When nobody is active, use
  // TransitionToPlayer.
  TransitionToPlayer(f, PlayerHandle::OfSeat(GetOtherPlayerIndex(f.Global().Player)));
}

void ObjectiveTrackerSystem::AddStartingBubbles(Frame& f, BubblesPlayer& player) {
  const TurnsConfig& turns = f.GameConfig().GetTurnsConfig(f);
  // The two players can start with different numbers of bubbles, which lets the config make up for
  // who goes first.
  PlayerHelper::AddBubbles(
      f, player.PlayerRef.Seat(),
      player.IsSecondPlayer(f) ? turns.StartingBubblesSecond : turns.StartingBubblesFirst,
      turns.TrayBubbleType, -1, false, f.BasicGameConfig().Rules.ForceOwnColorBubbleOnTurnStart);
}

void ObjectiveTrackerSystem::AddPerTurnBubbles(Frame& f, BubblesPlayer& player) {
  const TurnsConfig& turns = f.GameConfig().GetTurnsConfig(f);
  PlayerHelper::AddBubbles(f, player.PlayerRef.Seat(), turns.TurnBubbles, turns.TrayBubbleType, -1,
                           true, f.BasicGameConfig().Rules.ForceOwnColorBubbleOnTurnStart);
}

bool ObjectiveTrackerSystem::HasAvailableBubbles(const Frame& f) {
  // Needs an active player. An empty tray does not end the turn while a fully charged booster is
  // still being waited for.
  const BubblesPlayer& player = f.ActivePlayer();
  return player.HasAnyBubblesInTray(f) ||
         (player.IsBoosterFullyCharged(f) && player.WaitForBoosterActivation(f));
}

void ObjectiveTrackerSystem::ScheduleNextMove(Frame& f) {
  ActionSystem::SetNextAction(
      f, GameAction::NextMove,
      TimeExtensions::SecondsToTicks(f.BasicGameConfig().Animations.PostMoveDelay, f));
}

void ObjectiveTrackerSystem::ScheduleFinishGame(Frame& f) {
  ActionSystem::SetNextAction(
      f, GameAction::FinishGame,
      TimeExtensions::SecondsToTicks(f.BasicGameConfig().Misc.PreFinishGameDelay, f));
}

void ObjectiveTrackerSystem::OnTurnTimerComplete(Frame& f) {
  // While a booster is active on the board, the end of the timer is passed over here and OnTimeUp
  // is not called.
  if (!f.Global().IsBoosterActiveOnBoard) OnTimeUp(f);
}

// ---- score

void ScoreObjectiveTrackerSystem::OnTurnStarted(Frame& f) {
  // Counts finished turns by seat, so each player gets the starting bubbles in their own first
  // turn.
  if (f.Global().PlayerFinishedTurnsCount[f.Global().Player.Seat()] != 0)
    AddPerTurnBubbles(f, f.ActivePlayer());
  else
    AddStartingBubbles(f, f.ActivePlayer());
}

void ScoreObjectiveTrackerSystem::OnScore(Frame& f, PlayerHandle player, int32_t score,
                                          FixedVector2 position, int32_t source, BubbleType type,
                                          uint8_t subType, bool colorize) {
  if (!Counts(f, score)) return;
  GameResolutionState& result = f.Global().GameResolutionState;
  result.Scores[player.Seat()] += score;
  // Winner and loser are set anew with every score. At 30 to 30 the leader is seat 1, so the
  // winner means nothing until Draw has been checked.
  const int leader = result.Scores[0] <= result.Scores[1] ? 1 : 0;
  result.Winner = PlayerHandle::OfSeat(leader);
  result.Loser = PlayerHandle::OfSeat(1 - leader);
  result.Draw = result.Scores[0] == result.Scores[1];
  f.Events().Score(static_cast<uint32_t>(score), type, subType, position, FrameBool(colorize),
                   source);
}

void ScoreObjectiveTrackerSystem::OnMoveComplete(Frame& f) {
  if (HasAvailableBubbles(f))
    ScheduleNextMove(f);
  else
    FinishTurn(f);
}

void ScoreObjectiveTrackerSystem::FinishTurn(Frame& f) {
  // A round is one turn of each player, so only the second one's turn uses it up. With 2 rounds
  // left at the first player's turn, four more turns are played before the count reaches 0.
  if (f.ActivePlayer().IsSecondPlayer(f)) --f.Global().Rounds;
  if (f.Global().Rounds != 0)
    TransitionToOtherPlayer(f);
  else
    ScheduleFinishGame(f);
}

// ---- multiplier and laser

void MultiplierObjectiveTrackerSystem::OnPlayersInitialized(Frame& f) {
  // Starts at 1, so points count as they are until something is collected. At 0 every score would
  // become 0 and be dropped.
  for (uint16_t& multiplier : f.Singleton<MultiplierObjectiveTrackerData>().PlayersMultiplier)
    multiplier = 1;
}

void MultiplierObjectiveTrackerSystem::OnMultiplierCollected(Frame& f) {
  uint16_t& multiplier =
      f.Singleton<MultiplierObjectiveTrackerData>().PlayersMultiplier[f.Global().Player.Seat()];
  // Adds and does not multiply: with an AdditiveMultiplier of 2 it goes 1, 3, 5. It is credited to
  // the current player, whereas OnScore below uses the multiplier of the player it is given.
  multiplier = static_cast<uint16_t>(
      multiplier + TrackerConfigOf<MultiplierObjectiveTrackerConfig>(f).AdditiveMultiplier);
  f.Events().MultiplierUpdated(multiplier, f.Global().Player);
}

void MultiplierObjectiveTrackerSystem::OnScore(Frame& f, PlayerHandle player, int32_t score,
                                               FixedVector2 position, int32_t source,
                                               BubbleType type, uint8_t subType, bool colorize) {
  const int multiplier =
      f.Singleton<MultiplierObjectiveTrackerData>().PlayersMultiplier[player.Seat()];
  // The product goes through the common scoring, so the event shows it too: 10 points at
  // multiplier 3 appear as 30.
  ScoreObjectiveTrackerSystem::OnScore(f, player, score * multiplier, position, source, type,
                                       subType, colorize);
}

void LaserObjectiveTrackerSystem::OnPlayersInitialized(Frame& f) {
  f.Add<LauncherLaserEffect>(f.LauncherEntity());
}

// ---- battle

FrameList<int32_t> BattleObjectiveTrackerSystem::PlayersHP(Frame& f) {
  return f.ListOf(f.Singleton<BattleObjectiveTrackerData>().PlayersHPPtr);
}

void BattleObjectiveTrackerSystem::OnInit(Frame& f) {
  // Makes room for both seats. InitializeNewRound writes by index and does not add, so this has to
  // run first.
  const auto hp = f.AllocateList(f.Singleton<BattleObjectiveTrackerData>().PlayersHPPtr, 2);
  hp.Add(0);
  hp.Add(0);
}

void BattleObjectiveTrackerSystem::OnPlayersInitialized(Frame& f) {
  // The first round is opened by whoever is active now, so the active player must already be set.
  InitializeNewRound(f, f.ActivePlayerRef());
}

int BattleObjectiveTrackerSystem::GetPlayerStartingHealth(const Frame& f, PlayerHandle player) {
  const int health = TrackerConfigOf<BattleObjectiveTrackerConfig>(f).StartPlayerHP;
  // Human players get the full health. A bot's is scaled by its config: with HpPercentage 0.8, 50
  // becomes 40. A bot without player data or config falls back to the full value.
  if (!f.Global().Players[player.Seat()].IsBot) return health;
  const RuntimePlayer* data = f.GetPlayerData(player);
  const auto* bot = data ? f.FindAsset(data->BotConfig) : nullptr;
  return bot ? (bot->HpPercentage * health).ToInt() : health;
}

void BattleObjectiveTrackerSystem::InitializeNewRound(Frame& f, PlayerHandle startingPlayer) {
  auto& data = f.Singleton<BattleObjectiveTrackerData>();
  // TryKnockout asks who opened the round when it grants a grace turn, and FinishRound when it
  // picks the next opener.
  data.RoundStartingPlayer = startingPlayer;
  for (int seat = 0; seat < 2; ++seat) {
    PlayersHP(f)[seat] = GetPlayerStartingHealth(f, PlayerHandle::OfSeat(seat));
    f.Global().Players[seat].ClearBubbleTray(f, false);
  }
  data.CurrentRoundTurnsCount = 0;
  f.Events().BattleModeHPUpdated();
}

void BattleObjectiveTrackerSystem::OnTurnStarted(Frame& f) {
  auto& data = f.Singleton<BattleObjectiveTrackerData>();
  // Read before it is raised: turns 0 and 1 are the opening turns of the two players, and from 2
  // on the smaller supply for each turn applies. InitializeNewRound sets it back to 0, so each
  // round begins with starting bubbles.
  if (data.CurrentRoundTurnsCount > 1)
    AddPerTurnBubbles(f, f.ActivePlayer());
  else
    AddStartingBubbles(f, f.ActivePlayer());
  ++data.CurrentRoundTurnsCount;
}

void BattleObjectiveTrackerSystem::OnScore(Frame& f, PlayerHandle player, int32_t score,
                                           FixedVector2 position, int32_t source, BubbleType type,
                                           uint8_t subType, bool colorize) {
  if (!Counts(f, score)) return;
  int32_t& health = PlayersHP(f)[GetOtherPlayerIndex(player)];
  // Points are damage to the other player. Health stops at 0: 5 less 8 leaves 0, though the score
  // event still says 8.
  health = std::max(health - score, 0);
  f.Events().BattleModeHPUpdated();
  f.Events().Score(static_cast<uint32_t>(score), type, subType, position, FrameBool(colorize),
                   source);
}

void BattleObjectiveTrackerSystem::BattleModeHeal(Frame& f, int32_t amount) {
  const PlayerHandle player = f.Global().Player;
  int32_t& health = PlayersHP(f)[player.Seat()];
  const int32_t before = health;
  // Never heals above the player's own starting health, which for a bot may be lower. At 40 of 50,
  // a heal of 20 gives 50, and the event reports the 10 really gained.
  health = std::min(health + amount, GetPlayerStartingHealth(f, player));
  f.Events().BattleModeHPHealed(player, health - before);
}

bool BattleObjectiveTrackerSystem::GetIsPlayersGraceTurn(Frame& f, PlayerHandle player) {
  // A player who is active with no health left is playing a grace turn. Healing above 0 ends that
  // state.
  return player == f.Global().Player && PlayersHP(f)[player.Seat()] < 1;
}

void BattleObjectiveTrackerSystem::OnMoveComplete(Frame& f) {
  const PlayerHandle player = f.Global().Player;
  // The knockout is checked before the tray, so bubbles left over do not prolong a round that is
  // decided.
  if (TryKnockout(f, player)) return;
  if (HasAvailableBubbles(f))
    ScheduleNextMove(f);
  else
    FinishTurn(f, player);
}

bool BattleObjectiveTrackerSystem::TryKnockout(Frame& f, PlayerHandle player) {
  // Say A opened the round and brings B to 0. With grace turns allowed, B gets one more turn; if B
  // then brings A to 0 as well, both are down and the round is shared. If B knocks out A while
  // still healthy, B wins at once, since A has already had the first turn. Returns true when it
  // has settled what comes next, so the caller must schedule nothing more.
  if (PlayersHP(f)[GetOtherPlayerIndex(player)] > 0) return false;
  if (GetIsPlayersGraceTurn(f, player))
    FinishRound(f, -1);
  else if (TrackerConfigOf<BattleObjectiveTrackerConfig>(f).AllowGraceTurns &&
           player == f.Singleton<BattleObjectiveTrackerData>().RoundStartingPlayer)
    TransitionToOtherPlayer(f);
  else
    FinishRound(f, player.Seat());
  return true;
}

void BattleObjectiveTrackerSystem::FinishTurn(Frame& f, PlayerHandle player) {
  if (TryKnockout(f, player)) return;  // by what is no move, such as a knick-knack
  // The grace turn is used up and the opponent still stands, so the opponent wins the round.
  if (GetIsPlayersGraceTurn(f, player))
    FinishRound(f, GetOtherPlayerIndex(player));
  else
    TransitionToOtherPlayer(f);
}

void BattleObjectiveTrackerSystem::FinishRound(Frame& f, int winningPlayerIndex) {
  const auto& config = TrackerConfigOf<BattleObjectiveTrackerConfig>(f);
  auto& wins = f.Global().GameResolutionState.Scores;
  // A negative index gives the win to both seats. Scores hold won rounds in this mode, not points.
  for (int seat = 0; seat < 2; ++seat)
    if (winningPlayerIndex < 0 || winningPlayerIndex == seat) ++wins[seat];
  --f.Global().Rounds;
  f.Events().BattleModeScoreUpdated();
  // Ends at enough wins or when no rounds are left. With 2 wins needed, a shared round at 1 to 1
  // makes it 2 to 2, and the game ends in a draw.
  if (std::max(wins[0], wins[1]) >= config.RoundWinsToFinishGame || f.Global().Rounds == 0)
    return FinishGame(f);

  ActionSystem::EndTurn(f, false);
  // The right to open alternates. This must be read before InitializeNewRound overwrites
  // RoundStartingPlayer.
  const PlayerHandle first = PlayerHandle::OfSeat(
      GetOtherPlayerIndex(f.Singleton<BattleObjectiveTrackerData>().RoundStartingPlayer));
  InitializeNewRound(f, first);
  // With nobody active, the timed systems that ask HasEnded stand still while the board is
  // cleared.
  f.Global().Player = {};
  Runnables::Run(f, config.ClearBoardRunnable);
  // Names the player outright, because the current one, from which TransitionToOtherPlayer
  // reckons, has just been emptied.
  TransitionToPlayer(f, first);
}

void BattleObjectiveTrackerSystem::FinishGame(Frame& f) {
  GameResolutionState& result = f.Global().GameResolutionState;
  result.Draw = result.Scores[0] == result.Scores[1];
  // In a draw Winner and Loser are not written, so Draw has to be read first.
  if (!result.Draw) {
    const int winner = result.Scores[0] <= result.Scores[1] ? 1 : 0;
    result.Winner = PlayerHandle::OfSeat(winner);
    result.Loser = PlayerHandle::OfSeat(1 - winner);
  }
  ScheduleFinishGame(f);
}

// ---- solo score

void SoloScoreObjectiveTrackerSystem::OnTurnStarted(Frame& f) {
  AddStartingBubbles(f, f.ActivePlayer());
}

void SoloScoreObjectiveTrackerSystem::OnScore(Frame& f, PlayerHandle player, int32_t score,
                                              FixedVector2 position, int32_t source,
                                              BubbleType type, uint8_t subType, bool colorize) {
  if (!Counts(f, score)) return;
  f.Global().GameResolutionState.Scores[player.Seat()] += score;
  f.Events().Score(static_cast<uint32_t>(score), type, subType, position, FrameBool(colorize),
                   source);
  TryFinishGameByScore(f);
}

bool SoloScoreObjectiveTrackerSystem::TryFinishGameByScore(Frame& f) {
  // The active player's seat picks the score below, so without one there is nothing to compare.
  if (!f.HasActivePlayer()) return false;
  GameResolutionState& result = f.Global().GameResolutionState;
  // Reaching the target exactly is enough. Every later score that counts passes this test too and
  // schedules the end again.
  if (result.Scores[f.Global().Player.Seat()] <
      TrackerConfigOf<SoloScoreObjectiveTrackerConfig>(f).TargetScore)
    return false;
  result.Winner = f.Global().Player;
  ScheduleFinishGame(f);
  return true;
}

void SoloScoreObjectiveTrackerSystem::OnMoveComplete(Frame& f) {
  // What came after the last point may have put another action in place of the end.
  if (TryFinishGameByScore(f) || HasAvailableBubbles(f)) return;
  // Reached only with the target missed and no bubbles left, so the player has lost.
  f.Global().GameResolutionState.Loser = f.Global().Player;
  ScheduleFinishGame(f);
}

}  // namespace simulation
