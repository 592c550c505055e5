// The enumerations of the match. Their numbers are permanent: data files, inputs and servers hold
// them.
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace simulation {

// The numbers come from the position, from 0 for Normal to 49 for Detonator. A new type goes at
// the end; put in the middle, it would change the meaning of stored data for those after it.
enum class BubbleType : int32_t {
  Normal,
  Bomb,
  Stone,
  ExtraMove,
  ExploderBooster,
  BubblesChangerBooster,
  PiercerBooster,
  BouncingBooster,
  Spiked,
  Joker,
  ColorChanger,
  ExploderBoosterSecondary,
  ImprovingBomb,
  RotatingRocketLauncher,
  VizodOJoker,
  VizodOBlock,
  GunnerBooster,
  DadorovArarezezBooster,
  DadorovArarezezBomb,
  DadorovArarezezSecondaryBomb,
  ExtraTime,
  // This is 21, not 0. Zeroed storage reads as Normal, so where no bubble is meant None has to be
  // set outright.
  None,
  Multiplier,
  RocketProjectile,
  Shape,
  RocketLauncher,
  RocketLauncherDouble,
  MatchAll,
  BoosterFill,
  CollectableCycler,
  Engineer,
  GunnerJoker,
  Anchor,
  BigBomb,
  BasicDamage,
  ExtraDamage,
  ClusterBomb,
  ClusterBombProjectile,
  ExtraHealth,
  PainterBomb,
  BigPainterBomb,
  PainterClusterBomb,
  PainterClusterBombProjectile,
  Emitter,
  Spawner,
  LootBox,
  SpawnerProjectile,
  LootBoxProjectile,
  SmashBanana,
  Detonator,
};
// The count below is taken from this list and not from the enum, so a type left out here isn't
// counted. Both have to grow together; each has 50 entries now.
ENUM_NAMES(BubbleType, Normal, Bomb, Stone, ExtraMove, ExploderBooster, BubblesChangerBooster,
           PiercerBooster, BouncingBooster, Spiked, Joker, ColorChanger, ExploderBoosterSecondary,
           ImprovingBomb, RotatingRocketLauncher, VizodOJoker, VizodOBlock, GunnerBooster,
           DadorovArarezezBooster, DadorovArarezezBomb, DadorovArarezezSecondaryBomb, ExtraTime,
           None, Multiplier, RocketProjectile, Shape, RocketLauncher, RocketLauncherDouble,
           MatchAll, BoosterFill, CollectableCycler, Engineer, GunnerJoker, Anchor, BigBomb,
           BasicDamage, ExtraDamage, ClusterBomb, ClusterBombProjectile, ExtraHealth, PainterBomb,
           BigPainterBomb, PainterClusterBomb, PainterClusterBombProjectile, Emitter, Spawner,
           LootBox, SpawnerProjectile, LootBoxProjectile, SmashBanana, Detonator)
inline constexpr int BubbleTypeCount =
    static_cast<int>(DescribeEnum(base::Of<BubbleType>{}).size());

// What a player brings into a match.
enum class BoosterType : int32_t {
  // There is no None: 0 is already Exploder. The numbers aren't those of BubbleType either:
  // BubblesChanger is 1 but BubblesChangerBooster is 5, and Engineer is 6 here and 30 there, so a
  // cast between the two enums picks the wrong entry.
  Exploder,
  BubblesChanger,
  Piercer,
  BouncingBooster,
  Gunner,
  DadorovArarezez,
  Engineer,
};
ENUM_NAMES(BoosterType, Exploder, BubblesChanger, Piercer, BouncingBooster, Gunner, DadorovArarezez,
           Engineer)
inline constexpr int BoosterTypeCount =
    static_cast<int>(DescribeEnum(base::Of<BoosterType>{}).size());

// The rule that names the winner.
enum class ObjectiveTrackerType : int32_t { Score, Battle, Multiplier, Laser, SoloScore };
// GameConfig holds this value next to a reference to an ObjectiveTrackerConfig, and nothing in
// those fields ties the one to the other. Change them together.
ENUM_NAMES(ObjectiveTrackerType, Score, Battle, Multiplier, Laser, SoloScore)

enum class GameState : int32_t { NotStarted, Ended, Started };
// Not in the order of a match: Ended is 1 and Started is 2. Compare for equality, as a test for
// more than NotStarted also takes in a match that is over.
ENUM_NAMES(GameState, NotStarted, Ended, Started)

// What the scheduler may run next. Three, five, eight and nine have no action any more.
enum class GameAction : int32_t {
  None,
  InitPlayers,
  RefillBoard,
  AttachBubble,
  ResolveBoard,
  // Holds number five, so that PassTurn stays 6.
  Unused,
  PassTurn,
  FinishMove,
  // Without this and the next one, StartGame would slide from 10 to 8, and those after it
  // likewise.
  Unused1,
  Unused2,
  StartGame,
  StartTurn,
  NextMove,
  NextPlayer,
  FinishGame,
};
ENUM_NAMES(GameAction, None, InitPlayers, RefillBoard, AttachBubble, ResolveBoard, Unused, PassTurn,
           FinishMove, Unused1, Unused2, StartGame, StartTurn, NextMove, NextPlayer, FinishGame)

// What a player asks for by an input.
enum class InputCommand : int32_t {
  // Zero, so an input left at zero carries no command.
  None,
  LaunchBubble,
  SelectBubble,
  SelectBooster,
  ClearBubbleSelection,
  SelectKnickKnack,
  ActivateKnickKnack,
  CancelKnickKnack,
  Tap,
};
ENUM_NAMES(InputCommand, None, LaunchBubble, SelectBubble, SelectBooster, ClearBubbleSelection,
           SelectKnickKnack, ActivateKnickKnack, CancelKnickKnack, Tap)

// How a shot travels.
enum class LaunchType : int32_t { None, Animation, Physics, Ballistic, Runnable };
// Reaches the client in EventBubbleLaunched, so a new way of travelling concerns the listeners of
// that event too.
ENUM_NAMES(LaunchType, None, Animation, Physics, Ballistic, Runnable)

// Why the sling was emptied.
enum class BubbleClearReason : int32_t { Launch, Selection, TurnChange };
// No value stands for no reason: one left at zero claims a launch.
ENUM_NAMES(BubbleClearReason, Launch, Selection, TurnChange)

enum class KnickKnackEventType : int32_t {
  Activated,
  Selected,
  SelectionCancelled,
  Refilled,
  RequestPlayerConfirmation,
};
// Sent as the Type of EventKnickKnack, which serves all five happenings under one event number.
ENUM_NAMES(KnickKnackEventType, Activated, Selected, SelectionCancelled, Refilled,
           RequestPlayerConfirmation)

// What one step of the bot's plan does.
enum class StepType : int32_t {
  // Aiming and launching are steps of their own, which leaves room for a wait between them.
  Wait,
  ClearAiming,
  SelectNormalBubble,
  SelectBooster,
  SelectKnickKnack,
  AimDirect,
  AimBallistic,
  LaunchDirect,
  LaunchBallistic,
  LaunchKnickKnack,
  LaunchRunnable,
  TapScreen,
  SkipTurn,
};
ENUM_NAMES(StepType, Wait, ClearAiming, SelectNormalBubble, SelectBooster, SelectKnickKnack,
           AimDirect, AimBallistic, LaunchDirect, LaunchBallistic, LaunchKnickKnack, LaunchRunnable,
           TapScreen, SkipTurn)

// The moment at which a primed cluster bomb fires.
enum class BubbleHook : int32_t { None, MoveEnd, TurnStart };
ENUM_NAMES(BubbleHook, None, MoveEnd, TurnStart)

// Which countdown a behaviour is told of.
enum class TimedComponentType : int32_t { Infected, Matched };
// Zero already means Infected, so this can't express that no countdown is meant.
ENUM_NAMES(TimedComponentType, Infected, Matched)

enum class DadorovArarezezLauncherState : int32_t { PendingConfirmation, MiniGame, Resolution };
ENUM_NAMES(DadorovArarezezLauncherState, PendingConfirmation, MiniGame, Resolution)

enum class GunnerFiringState : int32_t { Default, Sampling, Firing };
ENUM_NAMES(GunnerFiringState, Default, Sampling, Firing)

}  // namespace simulation
