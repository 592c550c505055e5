// Every component of the match. bubble_shooter.cpp registers their types, in an order of its own.
// Fields stand in the order of their byte form; the number beside each name starts the type's hash
// and never changes.
#pragma once

#include "simulation/schema/input.h"
#include "simulation/schema/value_types.h"

namespace simulation {

// ---- a bubble and its situation

struct Bubble {
  uint8_t Priority = 0;    // of its type; who hears first of a newcomer
  uint8_t SubType = 0;     // the colour of coloured types
  int16_t BoardIndex = 0;  // its cell; -1 while it is not on the board
  BubbleType Type = BubbleType::Normal;
  FrameBool Dead;
  FrameBool Triggered;  // its end is under way
  FrameBool highlight;
  FrameBool isWithoutScore;
  EntityHandle entity;  // its own
};
LOCKSTEP_FIELDS(Bubble, 397, Priority, SubType, BoardIndex, Type, Dead, Triggered, highlight,
                isWithoutScore, entity)

struct LiveBubble {};  // still moves by itself; a refill waits for it
LOCKSTEP_FIELDS(LiveBubble, 643)

struct UpdatableBubble {};  // its behaviour wants OnUpdate each tick
LOCKSTEP_FIELDS(UpdatableBubble, 827)

struct PlayerReference {
  PlayerHandle ownPlayer;
};
LOCKSTEP_FIELDS(PlayerReference, 691, ownPlayer)

struct PatternInfo {  // from the pattern cell that made the bubble
  int32_t GroupRandom = 0;
  int32_t PossibleSubTypes = 0;
};
LOCKSTEP_FIELDS(PatternInfo, 677, GroupRandom, PossibleSubTypes)

struct DynamicBubble {  // moves by physics
  uint8_t Bounces = 0;
  uint8_t ConsecutiveStaticHits = 0;
  uint16_t Hits = 0;
  int32_t LastStaticHitTicks = 0;
  FixedPoint MaxVelocity;   // 0 is no limit
  FixedVector2 Rotation3D;  // for its view
};
LOCKSTEP_FIELDS(DynamicBubble, 479, Bounces, ConsecutiveStaticHits, Hits, LastStaticHitTicks,
                MaxVelocity, Rotation3D)

struct Velocity {  // of a bubble that the rules move, not the physics
  FixedVector2 Value;
};
LOCKSTEP_FIELDS(Velocity, 829, Value)

struct LaunchAnimation {
  FixedPoint Speed;
  FixedVector2 Position;  // from where it was launched
};
LOCKSTEP_FIELDS(LaunchAnimation, 619, Speed, Position)

struct DetachedBubble {
  int32_t TTL = 0;  // ticks
};
LOCKSTEP_FIELDS(DetachedBubble, 461, TTL)

// ---- countdowns; while any of them lives, the board is hot

struct Match {
  uint16_t Ticks = 0;
};
LOCKSTEP_FIELDS(Match, 647, Ticks)

struct Score {
  int32_t Source = 0;
  int32_t Value = 0;
};
LOCKSTEP_FIELDS(Score, 769, Source, Value)

struct Delay {
  uint16_t Ticks = 0;
};
LOCKSTEP_FIELDS(Delay, 449, Ticks)

struct DeathTrigger {
  uint16_t Ticks = 0;
  FrameBool Detached;
  FrameBool PerformDeathActions;
};
LOCKSTEP_FIELDS(DeathTrigger, 439, Ticks, Detached, PerformDeathActions)

struct Infected {
  uint8_t SubType = 0;
  uint16_t Ticks = 0;
  BubbleType Type = BubbleType::Normal;
};
LOCKSTEP_FIELDS(Infected, 593, SubType, Ticks, Type)

struct BubbleDelayedTrigger {
  uint16_t ActionType = 0;
  uint16_t Ticks = 0;
  EntityHandle Entity;
};
LOCKSTEP_FIELDS(BubbleDelayedTrigger, 409, ActionType, Ticks, Entity)

// ---- what special bubbles remember

struct HitPoints {
  int32_t Value = 0;
};
LOCKSTEP_FIELDS(HitPoints, 571, Value)

struct LastNeighborMatchSource {
  int32_t Value = 0;
};
LOCKSTEP_FIELDS(LastNeighborMatchSource, 617, Value)

struct AlternatingBubble {
  BubbleType SourceType = BubbleType::Normal;
  BubbleType TargetType = BubbleType::Normal;
  int32_t ScorePerAlternatedBubble = 0;
  FrameBool OneShot;
};
LOCKSTEP_FIELDS(AlternatingBubble, 367, SourceType, TargetType, ScorePerAlternatedBubble, OneShot)

struct CollectableCyclerState {
  int32_t CurrentCycleIndex = 0;
};
LOCKSTEP_FIELDS(CollectableCyclerState, 433, CurrentCycleIndex)

struct EmitterState {
  int32_t CurrentCycleIndex = 0;
};
LOCKSTEP_FIELDS(EmitterState, 491, CurrentCycleIndex)

struct ImprovingBombComponent {
  int32_t Value = 0;
};
LOCKSTEP_FIELDS(ImprovingBombComponent, 587, Value)

struct PainterBombState {
  uint8_t paintedSubtype = 0;
  uint8_t spawnRadius = 0;
  BubbleType paintedType = BubbleType::Normal;
};
LOCKSTEP_FIELDS(PainterBombState, 673, paintedSubtype, spawnRadius, paintedType)

struct RocketProjectile {
  uint16_t HitPoints = 0;
  FrameBool HitThisFrame;
};
LOCKSTEP_FIELDS(RocketProjectile, 739, HitPoints, HitThisFrame)

struct RotatingRocket {
  FixedPoint RotationOffset;
};
LOCKSTEP_FIELDS(RotatingRocket, 743, RotationOffset)

struct IgnoreNextPostMoveBubbleColorChange {};
LOCKSTEP_FIELDS(IgnoreNextPostMoveBubbleColorChange, 577)

struct WeightedBoardIndex {  // a cell and how likely it is drawn; lives in lists only
  int32_t index = 0;
  int32_t weight = 0;
};
LOCKSTEP_FIELDS(WeightedBoardIndex, 839, index, weight)

struct DelayedTrigger {
  uint16_t ActionType = 0;
  uint16_t Ticks = 0;
  EntityHandle Entity;
};
LOCKSTEP_FIELDS(DelayedTrigger, 457, ActionType, Ticks, Entity)

struct EjectTrigger {
  uint8_t Rows = 0;
  int32_t DurationTicks = 0;
};
LOCKSTEP_FIELDS(EjectTrigger, 487, Rows, DurationTicks)

struct IntValue {
  int32_t Value = 0;
};
LOCKSTEP_FIELDS(IntValue, 601, Value)

struct MoveMarker {
  int32_t MoveNumber = 0;
};
LOCKSTEP_FIELDS(MoveMarker, 653, MoveNumber)

// ---- the turn

struct GameInputState {  // the input of the active player in this tick
  simulation::InputCommand InputCommand = simulation::InputCommand::None;
  int32_t LastStateHash = 0;  // of the last input whose command was taken
  simulation::AimData AimData;
  simulation::InputCommandData InputCommandData;
};
LOCKSTEP_FIELDS(GameInputState, 521, InputCommand, LastStateHash, AimData, InputCommandData)

struct TurnTimerState {
  int32_t TurnMatches = 0;     // made in this turn
  int32_t TurnTimer = 0;       // ticks used
  int32_t TurnTimerDelay = 0;  // ticks of grace used
};
LOCKSTEP_FIELDS(TurnTimerState, 823, TurnMatches, TurnTimer, TurnTimerDelay)

struct MoveStatisticsState {
  int32_t score = 0;
  FrameBool boosterUsed;
  FrameListHandle<BubbleType> bubbleTypesPtr;  // triggered in this move
};
LOCKSTEP_FIELDS(MoveStatisticsState, 659, score, boosterUsed, bubbleTypesPtr)

struct BotMoveState {
  uint8_t CurrentStep = 0;
  FrameBool IsInitialized;  // a plan is being played
  FrameListHandle<BotMoveStep> StepsPtr;
  Timer StepTimer;
};
LOCKSTEP_FIELDS(BotMoveState, 389, CurrentStep, IsInitialized, StepsPtr, StepTimer)

struct BattleObjectiveTrackerData {
  uint8_t CurrentRoundTurnsCount = 0;
  PlayerHandle RoundStartingPlayer;
  FrameListHandle<int32_t> PlayersHPPtr;  // by seat
};
LOCKSTEP_FIELDS(BattleObjectiveTrackerData, 383, CurrentRoundTurnsCount, RoundStartingPlayer,
                PlayersHPPtr)

struct MultiplierObjectiveTrackerData {
  InlineArray<uint16_t, 2> PlayersMultiplier;  // by seat
};
LOCKSTEP_FIELDS(MultiplierObjectiveTrackerData, 661, PlayersMultiplier)

// ---- on the launcher's entity

struct Launcher {
  FrameBool AllowTapAim;
  FrameBool IsAiming;
  FrameBool SnapToBoardIndex;
  FixedVector2 BallisticTarget;
};
LOCKSTEP_FIELDS(Launcher, 631, AllowTapAim, IsAiming, SnapToBoardIndex, BallisticTarget)

struct Autoload {
  FrameBool AutoloadBlocked;              // loaded the booster once in this turn
  FrameBool DoNotAutoloadUntilTrayEmpty;  // the player took a bubble instead of it
  FrameBool NeverAutoload;                // the player put it away with nothing else to shoot
};
LOCKSTEP_FIELDS(Autoload, 373, AutoloadBlocked, DoNotAutoloadUntilTrayEmpty, NeverAutoload)

struct ForceLoadBubbleType {
  uint8_t SubType = 0;
};
LOCKSTEP_FIELDS(ForceLoadBubbleType, 509, SubType)

struct LauncherLaserEffect {};
LOCKSTEP_FIELDS(LauncherLaserEffect, 641)

struct SkipState {
  uint16_t Ticks = 0;                           // of inactivity still to wait
  FrameBool CanBeSkipped;                       // the button may show
  FrameBool IsSkipAllowed;                      // between a turn's start and its end
  FixedPoint SkippableAfterInactivityDuration;  // seconds
};
LOCKSTEP_FIELDS(SkipState, 787, Ticks, CanBeSkipped, IsSkipAllowed,
                SkippableAfterInactivityDuration)

// ---- listeners of steps that wait for something

struct TapListener {
  FrameBool Fired;
  FixedVector2 TapPosition;
};
LOCKSTEP_FIELDS(TapListener, 811, Fired, TapPosition)

struct BubbleLaunchListener {
  simulation::BubbleType BubbleType = simulation::BubbleType::Normal;
  FrameBool Fired;
};
LOCKSTEP_FIELDS(BubbleLaunchListener, 419, BubbleType, Fired)

struct KnickKnackActivationRequestListener {
  FrameBool Fired;
};
LOCKSTEP_FIELDS(KnickKnackActivationRequestListener, 607, Fired)

struct KnickKnackClearSelectionRequestListener {
  FrameBool Fired;
};
LOCKSTEP_FIELDS(KnickKnackClearSelectionRequestListener, 613, Fired)

struct InputDataByteInfo {
  uint8_t ByteValue = 0;
};
LOCKSTEP_FIELDS(InputDataByteInfo, 599, ByteValue)

// ---- step sequences

struct Runnable {
  uint8_t CurrentStepIndex = 0;
  FrameBool DestroysEntityOnComplete;
  AssetRefRunnableDefinition Definition;
};
LOCKSTEP_FIELDS(Runnable, 751, CurrentStepIndex, DestroysEntityOnComplete, Definition)

struct DefaultRunnableTag {};
LOCKSTEP_FIELDS(DefaultRunnableTag, 443)

struct RunnableSystemState {
  int16_t ActiveBoardHeatingStepsCount = 0;
};
LOCKSTEP_FIELDS(RunnableSystemState, 757, ActiveBoardHeatingStepsCount)

struct TimedStepState {
  simulation::Timer Timer;
};
LOCKSTEP_FIELDS(TimedStepState, 821, Timer)

struct SyncedAnimation {  // what the client shows in step with the match
  FrameBool DestroysEntityOnComplete;
  FixedPoint Duration;  // seconds
  Timer Time;
  QString64 AnimationName;
  QString66 AssetGUID;
};
LOCKSTEP_FIELDS(SyncedAnimation, 809, DestroysEntityOnComplete, Duration, Time, AnimationName,
                AssetGUID)

struct ClearBoardStepState {
  uint8_t RowToClear = 0;
};
LOCKSTEP_FIELDS(ClearBoardStepState, 431, RowToClear)

struct RefillBoardStepState {
  uint16_t WaitNextRefillTicks = 0;
};
LOCKSTEP_FIELDS(RefillBoardStepState, 719, WaitNextRefillTicks)

struct RestoreLauncherStepState {
  Launcher StateSnapshot;
};
LOCKSTEP_FIELDS(RestoreLauncherStepState, 727, StateSnapshot)

struct RestoreLauncherVisibilityStepState {
  FrameBool VisibilitySnapshot;
};
LOCKSTEP_FIELDS(RestoreLauncherVisibilityStepState, 733, VisibilitySnapshot)

struct ShuffleBubbleStepState {
  uint8_t NextTimeSegmentNumber = 0;
  FrameListHandle<int32_t> BubblesToShuffleBoardIndicesPtr;
};
LOCKSTEP_FIELDS(ShuffleBubbleStepState, 773, NextTimeSegmentNumber, BubblesToShuffleBoardIndicesPtr)

struct BubbleVerticalShiftStepState {
  FixedPoint EndY;
  FixedPoint StartY;
};
LOCKSTEP_FIELDS(BubbleVerticalShiftStepState, 421, EndY, StartY)

struct ScissorsCuttingStepState {
  uint8_t SegmentToCut = 0;
};
LOCKSTEP_FIELDS(ScissorsCuttingStepState, 761, SegmentToCut)

// ---- boosters

struct BallisticBoosterState {
  FixedPoint launchSpeed;
  FixedVector2 destination;
  FixedVector2 origin;
};
LOCKSTEP_FIELDS(BallisticBoosterState, 379, launchSpeed, destination, origin)

struct PunchingBubbleConfig {
  FixedPoint BounceForce;
  FixedPoint Force;
  FixedPoint MassGainPerHit;
  FixedPoint MinMaxBubbleDetectionAngle;
  FixedPoint Rotation3DExtents;
};
LOCKSTEP_FIELDS(PunchingBubbleConfig, 701, BounceForce, Force, MassGainPerHit,
                MinMaxBubbleDetectionAngle, Rotation3DExtents)

struct SmashProjectileConfig {
  uint16_t targetBoardIndex = 0;
  FixedPoint launchDelay;
  FixedPoint positionLerp01;
  FixedPoint startingHeight;
};
LOCKSTEP_FIELDS(SmashProjectileConfig, 797, targetBoardIndex, launchDelay, positionLerp01,
                startingHeight)

struct PiercerState {
  uint8_t PiercedCollectables = 0;
};
LOCKSTEP_FIELDS(PiercerState, 683, PiercedCollectables)

struct VizodO {  // on the bee in flight
  int32_t Column = 0;
  int32_t StartRow = 0;
};
LOCKSTEP_FIELDS(VizodO, 709, Column, StartRow)

struct EngineerFiringState {
  FrameListHandle<EntityHandle> projectileEntitiesPtr;
};
LOCKSTEP_FIELDS(EngineerFiringState, 499, projectileEntitiesPtr)

struct EngineerProjectileState {
  uint8_t paintRadius = 0;
  BubbleType type = BubbleType::Normal;
  int32_t projectileIndex = 0;
  int32_t projectilesCount = 0;
  FixedPoint delay;
  FixedPoint duration;
  FixedVector2 targetLocation;
};
LOCKSTEP_FIELDS(EngineerProjectileState, 503, paintRadius, type, projectileIndex, projectilesCount,
                delay, duration, targetLocation)

struct DadorovArarezezLauncher {  // on the launcher while that booster is selected
  uint8_t IncompleteElementsCount = 0;
  uint8_t NextTimeSegmentNumber = 0;
  uint8_t NonGuaranteedElementsCount = 0;
  DadorovArarezezLauncherState State = DadorovArarezezLauncherState::PendingConfirmation;
  FrameListHandle<uint16_t> TargetBoardIndicesPtr;
  FrameListHandle<FrameBool> TargetsHitPtr;
};
LOCKSTEP_FIELDS(DadorovArarezezLauncher, 557, IncompleteElementsCount, NextTimeSegmentNumber,
                NonGuaranteedElementsCount, State, TargetBoardIndicesPtr, TargetsHitPtr)

struct DadorovArarezezAutoActivateStepState {
  FrameListHandle<uint16_t> HitTargetBoardIndicesPtr;
};
LOCKSTEP_FIELDS(DadorovArarezezAutoActivateStepState, 523, HitTargetBoardIndicesPtr)

struct DadorovArarezezBarrageStepState {
  uint8_t NextTimeSegmentNumber = 0;
  uint8_t SuccessfulTargetCount = 0;
  FrameListHandle<BubbleType> GuaranteedTypesPtr;
  FrameListHandle<uint16_t> HitTargetBoardIndicesPtr;
  FixedPoint Duration;
};
LOCKSTEP_FIELDS(DadorovArarezezBarrageStepState, 541, NextTimeSegmentNumber, SuccessfulTargetCount,
                GuaranteedTypesPtr, HitTargetBoardIndicesPtr, Duration)

struct DadorovArarezezElementStepState {  // one mark of the minigame, or one projectile
  uint8_t TargetNumber = 0;
  uint16_t TargetBoardIndex = 0;
  BubbleType InjectedBubble = BubbleType::Normal;
  FixedPoint TargetShrinkDuration;
};
LOCKSTEP_FIELDS(DadorovArarezezElementStepState, 547, TargetNumber, TargetBoardIndex,
                InjectedBubble, TargetShrinkDuration)

struct GunnerLauncherState {  // on the launcher while that booster is selected
  uint8_t CurrentProjectileCount = 0;
  uint8_t LastFiredProjectileNumber = 0;
  int16_t TimeFreezeTimer = 0;
  GunnerFiringState firingState = GunnerFiringState::Default;
  FrameListHandle<uint16_t> CheckedIndicesPtr;
  FixedPoint FiringTimeLeft01;
};
LOCKSTEP_FIELDS(GunnerLauncherState, 569, CurrentProjectileCount, LastFiredProjectileNumber,
                TimeFreezeTimer, firingState, CheckedIndicesPtr, FiringTimeLeft01)

struct GunnerDelayState {
  FixedPoint CurrentDuration;
};
LOCKSTEP_FIELDS(GunnerDelayState, 563, CurrentDuration)

struct DetonatorRunnableState {
  uint8_t NextTimeSegmentNumber = 0;
  int16_t DetonatorBubbleBoardIndex = 0;
  FrameListHandle<int16_t> DetonateTargetsBoardIndicesPtr;
};
LOCKSTEP_FIELDS(DetonatorRunnableState, 467, NextTimeSegmentNumber, DetonatorBubbleBoardIndex,
                DetonateTargetsBoardIndicesPtr)

struct DetonatorProjectileState {
  int16_t sourceBoardIndex = 0;
  int16_t targetBoardIndex = 0;
};
LOCKSTEP_FIELDS(DetonatorProjectileState, 463, sourceBoardIndex, targetBoardIndex)

}  // namespace simulation
