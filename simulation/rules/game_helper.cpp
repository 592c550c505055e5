/*
 * Holds the checks and services the other rules lean on: whether the board has come to rest, how a
 * match is set up and closed, tick timers, and the statistics of the current move. Nearly all of
 * it reads or writes Globals and lists kept in the frame. InitArrays has to come before
 * InitPlayers, because the latter clears and fills knick-knack lists that the former allocates.
 * The statistics sit in one singleton, which is emptied when a move starts and then fed by
 * signals.
 */
#include "simulation/rules/game_helper.h"

#include "simulation/behaviours/behaviour.h"
#include "simulation/rules/board.h"
#include "simulation/rules/runnables.h"
#include "simulation/rules/trackers.h"

namespace simulation {

bool GameHelper::IsBoardHot(const Frame& f) {
  const Globals& g = f.Global();
  const auto& counters = g.TimedComponentSystemCounters;
  // One non-zero counter or set flag is enough. Work that keeps the board busy must therefore
  // raise one of these and lower it again, or the board never becomes quiet.
  return g.IsPaused || counters.Infected > 0 || counters.Matched > 0 || counters.Dead > 0 ||
         counters.Delays > 0 || g.DelayedTriggerCount > 0 || g.DynamicBubbleCount > 0 ||
         g.LiveBubbles > 0 || g.GameState == GameState::Ended || Runnables::IsBoardHeating(f);
}

void GameHelper::SetGameState(Frame& f, GameState state) {
  f.Global().GameState = state;
  f.Events().GameStateChanged(state);
}

// The order matters: the state turns to Ended first, scores and health are read while their
// trackers are still untouched, and only then do the listeners run and the board is emptied.
void GameHelper::EndGame(Frame& f) {
  SetGameState(f, GameState::Ended);

  // A side that nobody was named for reports zeros.
  const GameResolutionState result = f.Global().GameResolutionState;
  struct Side {
    int32_t Score = 0, Health = 0, InitialHealth = 0;
  };
  const auto sideOf = [&](PlayerHandle player) {
    Side side;
    // No player means no seat to index the lists with, so this return must stay ahead of the
    // lookups.
    if (player.IsNone()) return side;
    side.Score = result.Scores[player.Seat()];
    // Health exists only with the battle tracker. With other trackers a named side still reports
    // its score, but zero for both health values.
    if (f.GameConfig().ObjectiveTrackerType == ObjectiveTrackerType::Battle) {
      side.Health = f.ListOf(f.Singleton<BattleObjectiveTrackerData>().PlayersHPPtr)[player.Seat()];
      side.InitialHealth = BattleObjectiveTrackerSystem::GetPlayerStartingHealth(f, player);
    }
    return side;
  };
  const Side winner = sideOf(result.Winner), loser = sideOf(result.Loser);
  f.Events().GameOver(result.Winner, result.Loser, result.Draw, winner.Score, loser.Score,
                      winner.InitialHealth, loser.InitialHealth, winner.Health, loser.Health);

  f.Signals().OnGameOver();
  // With the active player cleared, selections made in the name of a real player fail their
  // comparison with this handle.
  f.Global().Player = {};
  f.Board().DestroyAllBubbles(f);
  // What flies would wait for a landing that no longer comes.
  f.ForEach<Bubble>([&](EntityHandle entity, Bubble& bubble) {
    // A negative BoardIndex marks a bubble that holds no cell, so DestroyAllBubbles does not reach
    // it through the board.
    if (bubble.BoardIndex < 0 && !f.Has<DetachedBubble>(entity))
      behaviours::BaseBubbleBehaviour::SetDeathTrigger(f, entity, 1);
  });
}

void GameHelper::InitArrays(Frame& f, int playerIndex) {
  BubblesPlayer& player = f.Global().Players[playerIndex];
  const int colours = f.GameConfig().Flags.NormalSubtypeColors;
  // One zero for each colour lets a colour number index the tray directly: with 5 colours, 0 to 4
  // are valid, the same bound that SelectTrayBubble checks. The other two lists start empty.
  const auto tray = f.AllocateList(player.BubblesPtr, colours);
  for (int i = 0; i < colours; ++i) tray.Add(0);
  f.AllocateList(player.SpecialBubblesPtr, 8);
  f.AllocateList(player.KnickKnackSlotsPtr, 8);
}

void GameHelper::InitPlayers(Frame& f) {
  // The players can be set up again in mid-match, when something still waits for one of them.
  Runnables::StopAllRunnables(f);
  Globals& g = f.Global();
  int start = f.GameConfig().GetTurnsConfig(f).StartingPlayer;
  // A StartingPlayer of -1 asks for a draw. The upper bound is exclusive, so the result is seat 0
  // or 1, and the frame's own generator keeps it equal on all devices.
  if (start == -1) start = f.RNG().NextInt(0, 2);
  g.StartingPlayer = g.Player = PlayerHandle::OfSeat(start);
  g.Players[0].BoosterColor = 1;
  g.Players[1].BoosterColor = 0;
  for (int seat = 0; seat < 2; ++seat) {
    const PlayerHandle player = PlayerHandle::OfSeat(seat);
    const RuntimePlayer* data = f.GetPlayerData(player);
    // A seat without data keeps the booster settings it had, while its knick-knack slots are still
    // cleared below.
    if (!data) continue;
    g.Players[seat].PlayerBoosterConfig = {
        .BubblesToFullyCharge = static_cast<uint16_t>(data->BubblesToFullyCharge),
        .AllowAutoload = f.AutoLoadsBubbles(player),
        .AllowUseAsLastMoveInTurn = data->AllowUseAsLastMoveInTurn,
        .AutoLaunch = data->AutoLaunch,
        .BoosterAIConfigGuid = data->BoosterAIConfigGuid,
        .UltimateConfig = data->UltimateConfig,
    };
  }
  // Here -1 stands for no knick-knack loaded; the input rules test for exactly this value.
  g.PlayerSelectionState.LoadedKnickKnackIndex = -1;
  InitKnickKnacks(f, 0);
  InitKnickKnacks(f, 1);
  f.Events().PlayersReady();
  f.Signals().OnPlayersInitialized();
}

void GameHelper::InitKnickKnacks(Frame& f, int playerIndex) {
  const auto slots = f.Global().Players[playerIndex].KnickKnackSlotsList(f);
  slots.Clear();  // the players can be set up twice
  if (const RuntimePlayer* data = f.GetPlayerData(PlayerHandle::OfSeat(playerIndex)))
    for (const auto& config : data->KnickKnackConfigs)
      slots.Add({.Amount = 1, .KnickKnackConfig = config});
}

uint16_t TimeExtensions::SecondsToTicks(FixedPoint seconds, const Frame& f) {
  // Raw carries 16 fractional bits, which the shift drops: 0.26 seconds at 30 ticks a second is
  // 7.8 and gives 7. Durations have to stay below 65536 ticks, about 18 minutes at 60 a second.
  return static_cast<uint16_t>(static_cast<uint32_t>((seconds * f.UpdateFPS()).Raw) >> 16);
}

FixedPoint TimeExtensions::TicksToSeconds(int ticks, const Frame& f) {
  return FixedPoint(1) / f.UpdateFPS() * ticks;
}

void TimerHelper::Start(Timer& timer, const Frame& f, FixedPoint duration) {
  if (duration < 0)
    throw base::Error::OutOfRange("duration", ToString(duration),
                                  "Duration must be greater than or equal to 0");
  // A duration of zero counts as finished at once, though IsRunning stays true until the next
  // Update.
  timer.TicksDuration = timer.TicksRemaining = TimeExtensions::SecondsToTicks(duration, f);
  timer.IsRunning = true;
}

void TimerHelper::Update(Timer& timer) {
  if (!timer.IsRunning) return;
  // The check keeps a timer without length from counting below zero. The update that reaches zero
  // also stops the timer.
  if (timer.TicksRemaining > 0) --timer.TicksRemaining;
  if (timer.TicksRemaining == 0) timer.IsRunning = false;
}

FixedPoint TimerHelper::Get01(const Timer& timer) {
  if (timer.TicksDuration == 0) return 1;
  // With 30 ticks in all and 12 remaining, this is 18 / 30, or 0.6.
  return FixedPoint(timer.TicksDuration - timer.TicksRemaining) / timer.TicksDuration;
}

int32_t RandomSeeds::GetMoveSeed(const Frame& f) {
  const Globals& g = f.Global();
  // The sum is made in unsigned numbers because they wrap on overflow, where signed ones would be
  // undefined. Nothing is drawn from the generator, so asking for the seed leaves later draws
  // unchanged.
  return static_cast<int32_t>(static_cast<uint32_t>(f.RuntimeConfig().Seed) +
                              static_cast<uint32_t>(g.MoveCount) + static_cast<uint32_t>(g.Rounds));
}

// Asking for the singleton brings it into being, so that its list is allocated before the first
// move needs it.
void MoveStatisticsSystem::OnInit(Frame& f) { f.Singleton<MoveStatisticsState>(); }

void MoveStatisticsSystem::OnAdded(Frame& f, EntityHandle, MoveStatisticsState& state) {
  f.AllocateList(state.bubbleTypesPtr, 8);
}

void MoveStatisticsSystem::OnRemoved(Frame& f, EntityHandle, MoveStatisticsState& state) {
  // The component holds only a handle; the list itself lives in the frame and must be given back
  // here.
  f.FreeList(state.bubbleTypesPtr);
}

// Clearing at the start rather than at the end leaves the figures of a finished move readable
// until the next one begins.
void MoveStatisticsSystem::OnMoveStarted(Frame& f) {
  auto& state = f.Singleton<MoveStatisticsState>();
  state.boosterUsed = false;
  state.score = 0;
  f.ListOf(state.bubbleTypesPtr).Clear();
}

void MoveStatisticsSystem::OnScore(Frame& f, PlayerHandle, int32_t score, FixedVector2, int32_t,
                                   BubbleType, uint8_t, bool) {
  f.Singleton<MoveStatisticsState>().score += score;
}

void MoveStatisticsSystem::OnBoosterLaunched(Frame& f) {
  f.Singleton<MoveStatisticsState>().boosterUsed = true;
}

void MoveStatisticsSystem::OnBubbleTriggered(Frame& f, BubbleType type) {
  // Each trigger adds an entry, so a type that acts three times is listed three times.
  f.ListOf(f.Singleton<MoveStatisticsState>().bubbleTypesPtr).Add(type);
}

}  // namespace simulation
