// What the match remembers besides its entities. Copied, hashed and rolled back with the frame.
#pragma once

#include "simulation/schema/input.h"
#include "simulation/schema/players.h"

namespace simulation {

struct PatternState {  // how far the board has come through the current pattern
  int32_t PatternIndex = 0;
  int32_t PatternRandom = 0;
  int32_t PatternRowsUsed = 0;
};
LOCKSTEP_FIELDS(PatternState, 313, PatternIndex, PatternRandom, PatternRowsUsed)

struct TimedComponentSystemCounters {  // live countdowns by kind
  int32_t Dead = 0;
  int32_t Delays = 0;
  int32_t Infected = 0;
  int32_t Matched = 0;
};
LOCKSTEP_FIELDS(TimedComponentSystemCounters, 337, Dead, Delays, Infected, Matched)

struct GameResolutionState {
  InlineArray<int32_t, 2> Scores;  // by seat; in a battle the rounds won
  PlayerHandle Loser;
  PlayerHandle Winner;
  FrameBool Draw;
  FrameBool IsSurrender;
};
LOCKSTEP_FIELDS(GameResolutionState, 281, Scores, Loser, Winner, Draw, IsSurrender)

struct BubbleSlingState {  // what is loaded into the launcher
  uint8_t SelectedBubbleSubType = 0;
  BubbleType SelectedBubbleType = BubbleType::Normal;
  FrameBool IsLoaded;
};
LOCKSTEP_FIELDS(BubbleSlingState, 257, SelectedBubbleSubType, SelectedBubbleType, IsLoaded)

struct PlayerSelectionState {
  int16_t LoadedKnickKnackIndex = 0;      // -1 is none
  FrameBool IsLauncherControllerEnabled;  // the active player may aim and shoot
  FrameBool ShowTwoStepConfirmation;      // a knick-knack waits for its confirmation
  BubbleSlingState SlingState;
};
LOCKSTEP_FIELDS(PlayerSelectionState, 331, LoadedKnickKnackIndex, IsLauncherControllerEnabled,
                ShowTwoStepConfirmation, SlingState)

struct Globals {
  uint8_t CurrentTurnMoveCount = 0;
  uint8_t PatternConfigIndex = 0;
  InlineArray<uint8_t, 2> PlayerFinishedTurnsCount;
  uint8_t TurnConfigIndex = 0;
  GameAction NextAction = GameAction::None;
  simulation::GameState GameState = simulation::GameState::NotStarted;
  int32_t BoardFreezeBubbleCount = 0;  // while above 0, nothing on the board counts as loose
  int32_t DelayedTriggerCount = 0;
  int32_t DynamicBubbleCount = 0;
  int32_t GameAnimationPhaseTicks = 0;
  int32_t LiveBubbles = 0;
  int32_t MoveCount = 0;
  int32_t NextActionTicks = 0;
  int32_t Rounds = 0;  // still to play
  int32_t Ticks = 0;
  PlayerHandle NextPlayer;
  PlayerHandle Player;  // the active one
  PlayerHandle StartingPlayer;
  FrameBool CheckIslands;
  FrameBool IsBoosterActiveOnBoard;
  FrameBool IsPaused;
  FrameBool IsTutorial;
  FrameBool PlayersInitialized;
  FrameBool TimerActiveWhenBoardHot;
  EntityHandle BubbleBoardEntity;
  EntityHandle TimedComponentHost;
  FixedPoint Angle;
  FixedPoint ScoreMultiplier;
  simulation::PatternState PatternState;
  simulation::TimedComponentSystemCounters TimedComponentSystemCounters;
  simulation::GameResolutionState GameResolutionState;
  simulation::PlayerSelectionState PlayerSelectionState;
  InlineArray<Input, Input::MAX_COUNT> input;
  InlineArray<BubblesPlayer, 2> Players;

  // By seat, what a command said about loading bubbles automatically, and which set-up record it
  // was said about: a newer record counts again. 0 nothing, 1 off, 2 on.
  InlineArray<uint8_t, 2> AutoLoadOverride;
  InlineArray<int32_t, 2> AutoLoadOverrideRecord;
  // The seat that a command made the starting one, plus 1; 0 leaves it to the configuration.
  uint8_t StartingPlayerOverride = 0;
  // The list of patterns that waits until the player can act, plus 1; 0 for none.
  uint16_t PendingPatterns = 0;
};
LOCKSTEP_FIELDS(Globals, 277, CurrentTurnMoveCount, PatternConfigIndex, PlayerFinishedTurnsCount,
                TurnConfigIndex, NextAction, GameState, BoardFreezeBubbleCount, DelayedTriggerCount,
                DynamicBubbleCount, GameAnimationPhaseTicks, LiveBubbles, MoveCount,
                NextActionTicks, Rounds, Ticks, NextPlayer, Player, StartingPlayer, CheckIslands,
                IsBoosterActiveOnBoard, IsPaused, IsTutorial, PlayersInitialized,
                TimerActiveWhenBoardHot, BubbleBoardEntity, TimedComponentHost, Angle,
                ScoreMultiplier, PatternState, TimedComponentSystemCounters, GameResolutionState,
                PlayerSelectionState, input, Players, AutoLoadOverride, AutoLoadOverrideRecord,
                StartingPlayerOverride, PendingPatterns)

}  // namespace simulation
