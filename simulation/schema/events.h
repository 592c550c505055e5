// What the match tells the client. Raised as f.Events().Score(points, type, ...), with the fields
// in their order.
#pragma once

#include "lockstep/systems/event.h"
#include "simulation/schema/components.h"

namespace simulation {

using lockstep::EventOf;

// The template argument is the event's number. The numbers run without a gap from 0 to 54, and the
// list in events.cpp follows the same order. No field in this header has an initialiser, so
// whoever raises an event supplies each of them.
struct EventOnEngineerBubbleAdded : EventOf<0> {
  FixedVector2 position;
};
// The order of the fields is the order of the arguments at the place that raises the event. Two
// fields of one type that trade places would trade their values without a compile error.
FIELDS(EventOnEngineerBubbleAdded, position)

struct EventDadorovArarezezEndSuperPower : EventOf<1> {};
// Neither this event nor the one for the start says whose power it is; a listener has to learn the
// player elsewhere.
FIELDS(EventDadorovArarezezEndSuperPower)

struct EventDadorovArarezezStartSuperPower : EventOf<2> {};
FIELDS(EventDadorovArarezezStartSuperPower)

struct EventGunnerBubbleCreated : EventOf<3> {
  uint16_t Index;
  BubbleType Type;
  uint8_t SubType;
  // How many turns, spread over RotationDuration: 3 revolutions in 1.5 seconds make 2 turns a
  // second.
  FixedPoint RotationRevolutions;
  FixedPoint RotationDuration;
};
FIELDS(EventGunnerBubbleCreated, Index, Type, SubType, RotationRevolutions, RotationDuration)

struct EventBubbleMatched : EventOf<4> {
  uint16_t Index;
  BubbleType Type;
  uint8_t SubType;
};
FIELDS(EventBubbleMatched, Index, Type, SubType)

// What a special bubble does, in up to three stages.
template <int id>
struct BubbleActionEvent : EventOf<id> {
  // The three stages share this layout, so the stage is told by the event's type and not by a
  // field. What the fields mean depends on the bubble's Type.
  EntityHandle Entity;
  uint16_t Index;
  BubbleType Type;
  uint8_t SubType;
  FixedVector2 Position;
  FixedPoint Angle;
  FixedVector2 OtherPosition;
};
struct EventBubbleAction1 : BubbleActionEvent<5> {};
// The fields are inherited but have to be named again for each stage. A field added to
// BubbleActionEvent belongs in all three lists.
FIELDS(EventBubbleAction1, Entity, Index, Type, SubType, Position, Angle, OtherPosition)
struct EventBubbleAction2 : BubbleActionEvent<6> {};
FIELDS(EventBubbleAction2, Entity, Index, Type, SubType, Position, Angle, OtherPosition)
struct EventBubbleAction3 : BubbleActionEvent<7> {};
FIELDS(EventBubbleAction3, Entity, Index, Type, SubType, Position, Angle, OtherPosition)

struct EventBubbleAddedToTray : EventOf<8> {
  PlayerHandle Player;
  BubbleType Type;
  uint8_t SubType;
  FrameBool FromTurnChange;
};
FIELDS(EventBubbleAddedToTray, Player, Type, SubType, FromTurnChange)

struct EventBubbleRemovedFromTray : EventOf<9> {
  PlayerHandle Player;
  BubbleType Type;
  uint8_t SubType;
};
FIELDS(EventBubbleRemovedFromTray, Player, Type, SubType)

struct EventBubbleLaunched : EventOf<10> {
  EntityHandle Entity;
  FixedPoint Angle;
  uint16_t Index;
  FixedVector2 Destination;
  // Qualified because the member bears the name of its type, as do the BubbleType members further
  // down.
  simulation::LaunchType LaunchType;
  FixedVector2 originPosition;
};
FIELDS(EventBubbleLaunched, Entity, Angle, Index, Destination, LaunchType, originPosition)

struct EventBubbleLaunchStage : EventOf<11> {
  EntityHandle Entity;
  uint16_t Stage;
};
FIELDS(EventBubbleLaunchStage, Entity, Stage)

struct EventBubbleSelectedInTray : EventOf<12> {
  PlayerHandle Player;
  BubbleType Type;
  uint8_t SubType;
};
FIELDS(EventBubbleSelectedInTray, Player, Type, SubType)

struct EventClearBubbleSelection : EventOf<13> {
  PlayerHandle Player;
  // Lets a listener tell a shot from a new choice or a change of turn, which would otherwise look
  // alike.
  BubbleClearReason Reason;
  FrameBool IsBooster;
};
FIELDS(EventClearBubbleSelection, Player, Reason, IsBooster)

struct EventRequestBubbleShake : EventOf<14> {
  uint16_t Index;
};
FIELDS(EventRequestBubbleShake, Index)

struct EventBubbleShuffled : EventOf<15> {
  FixedVector2 BubblePosition;
};
FIELDS(EventBubbleShuffled, BubblePosition)

struct EventBubbleHitIllegalRow : EventOf<16> {
  FixedVector2 BubblePosition;
};
FIELDS(EventBubbleHitIllegalRow, BubblePosition)

struct EventExcessRowDetached : EventOf<17> {};
FIELDS(EventExcessRowDetached)

struct EventBubbleCollided : EventOf<18> {
  BubbleType Type;
};
FIELDS(EventBubbleCollided, Type)

struct EventBubbleDied : EventOf<19> {
  // Place and look are sent by value instead of an EntityHandle, so a listener can show the death
  // without an entity that may be gone.
  FixedVector2 Position;
  FixedPoint Angle;
  BubbleType Type;
  uint8_t SubType;
  FixedVector2 Rotation3D;
};
FIELDS(EventBubbleDied, Position, Angle, Type, SubType, Rotation3D)

struct EventBombUpdated : EventOf<20> {
  EntityHandle Entity;
  int32_t Value;
};
FIELDS(EventBombUpdated, Entity, Value)

struct EventBubbleExpired : EventOf<21> {
  // The same fields as EventBubbleDied; only the event's number sets the two apart.
  FixedVector2 Position;
  FixedPoint Angle;
  BubbleType Type;
  uint8_t SubType;
  FixedVector2 Rotation3D;
};
FIELDS(EventBubbleExpired, Position, Angle, Type, SubType, Rotation3D)

struct EventBubbleRipple : EventOf<22> {
  EntityHandle Entity;
  FixedVector2 Origin;
};
FIELDS(EventBubbleRipple, Entity, Origin)

struct EventBubbleHit : EventOf<23> {
  EntityHandle Entity;
};
FIELDS(EventBubbleHit, Entity)

struct EventExtraMove : EventOf<24> {
  FixedVector2 Position;
  simulation::BubbleType BubbleType;
  uint8_t SubType;
  FrameBool AddedBubble;
};
FIELDS(EventExtraMove, Position, BubbleType, SubType, AddedBubble)

struct EventMultiplierUpdated : EventOf<25> {
  // Sixteen bits, so at most 65535, the same width as AdditiveMultiplier in
  // MultiplierObjectiveTrackerConfig.
  uint16_t NewMultiplier;
  PlayerHandle Player;
};
FIELDS(EventMultiplierUpdated, NewMultiplier, Player)

struct EventMultiplierCollected : EventOf<26> {
  PlayerHandle PlayerRef;
  FixedVector2 Position;
};
FIELDS(EventMultiplierCollected, PlayerRef, Position)

struct EventBubbleAttached : EventOf<27> {
  simulation::BubbleType BubbleType;
};
FIELDS(EventBubbleAttached, BubbleType)

struct EventTurnEnded : EventOf<28, true> {
  // One of three events here that pass true as the second argument of EventOf; the others are
  // EventTurnStarted and EventGameOver.
  PlayerHandle PlayerRef;
  FrameBool OutOfTime;
  FrameBool isLastTurn;
};
FIELDS(EventTurnEnded, PlayerRef, OutOfTime, isLastTurn)

struct EventTurnStarted : EventOf<29, true> {
  PlayerHandle PlayerRef;
};
FIELDS(EventTurnStarted, PlayerRef)

struct EventMoveCompleted : EventOf<30> {
  PlayerHandle PlayerRef;
  // A copy of the event doesn't bring the list's entries along, so take what you need from them
  // while that frame's data is still there.
  MoveStatisticsState stats;  // its list lies in the frame that raised the event
};
FIELDS(EventMoveCompleted, PlayerRef, stats)

struct EventPlayersReady : EventOf<31> {};
FIELDS(EventPlayersReady)

struct EventGameOver : EventOf<32, true> {
  // Look at IsDraw first: in a draw these two names don't say who won.
  PlayerHandle Winner;
  PlayerHandle Loser;
  FrameBool IsDraw;
  int32_t WinnerScore;
  int32_t LoserScore;
  // Sent along with the health at the end, so that a client can show what part is left: 30 of 120
  // is a quarter.
  int32_t WinnerInitialHealth;
  int32_t LoserInitialHealth;
  int32_t WinnerHealth;
  int32_t LoserHealth;
};
FIELDS(EventGameOver, Winner, Loser, IsDraw, WinnerScore, LoserScore, WinnerInitialHealth,
       LoserInitialHealth, WinnerHealth, LoserHealth)

struct EventWaitingForPlayerAction : EventOf<33> {};
FIELDS(EventWaitingForPlayerAction)

struct EventShiftBoard : EventOf<34> {
  int32_t rows;
};
FIELDS(EventShiftBoard, rows)

struct EventGameStateChanged : EventOf<35> {
  GameState State;
};
FIELDS(EventGameStateChanged, State)

struct EventMatch : EventOf<36> {
  int32_t ChainLength;
};
FIELDS(EventMatch, ChainLength)

struct EventBoosterCharged : EventOf<37> {
  PlayerHandle PlayerRef;
  FixedVector2 Position;
  // Can hold fractions, unlike the Amount of EventBoosterChargedFromMatch.
  FixedPoint Amount;
  uint16_t Delay;
};
FIELDS(EventBoosterCharged, PlayerRef, Position, Amount, Delay)

struct EventBoosterChargedFromMatch : EventOf<38> {
  PlayerHandle PlayerRef;
  FixedVector2 Position;
  // A byte, so whole amounts from 0 to 255 only; a larger number would wrap, 256 to 0.
  uint8_t Amount;
  uint16_t Delay;
  int32_t Source;
};
FIELDS(EventBoosterChargedFromMatch, PlayerRef, Position, Amount, Delay, Source)

struct EventScore : EventOf<39> {
  // Unsigned, so a loss of points can't be sent this way: -1 would arrive as 4294967295.
  uint32_t Score;
  simulation::BubbleType BubbleType;
  uint8_t SubType;
  FixedVector2 Position;
  FrameBool Colorize;
  int32_t Source;
};
FIELDS(EventScore, Score, BubbleType, SubType, Position, Colorize, Source)

struct EventTrayUpdated : EventOf<40> {
  // Says whose tray changed but not how. EventBubbleAddedToTray and EventBubbleRemovedFromTray are
  // the ones that name a bubble.
  PlayerHandle PlayerRef;
};
FIELDS(EventTrayUpdated, PlayerRef)

struct EventUpdateBooster : EventOf<41> {
  PlayerHandle Player;
};
FIELDS(EventUpdateBooster, Player)

struct EventBoosterSelected : EventOf<42> {
  BubbleType Type;
  PlayerHandle Player;
};
FIELDS(EventBoosterSelected, Type, Player)

struct EventLauncherFired : EventOf<43> {};
FIELDS(EventLauncherFired)

struct EventPlayBoosterAnimation : EventOf<44> {
  QString64 triggerName;
};
FIELDS(EventPlayBoosterAnimation, triggerName)

struct EventOnBallisticTargetUpdated : EventOf<45> {
  FixedVector2 newTarget;
};
FIELDS(EventOnBallisticTargetUpdated, newTarget)

struct EventAutoLaunchedBooster : EventOf<46> {
  PlayerHandle player;
};
FIELDS(EventAutoLaunchedBooster, player)

struct EventTimeAdded : EventOf<47> {};
FIELDS(EventTimeAdded)

struct EventKnickKnack : EventOf<48> {
  // Check this before acting on the index, since a selection, its cancelling and a refill arrive
  // by the same event as an activation.
  KnickKnackEventType Type;
  PlayerHandle Player;
  int16_t KnickKnackIndex;
};
FIELDS(EventKnickKnack, Type, Player, KnickKnackIndex)

struct EventScissorsKnickKnackCut : EventOf<49> {};
FIELDS(EventScissorsKnickKnackCut)

struct EventBubbleDidNotMatch : EventOf<50> {};  // declared, but never raised
// Still keeps number 50. Taking it out would leave a gap before EventIslandDetached, and the check
// in events.cpp would stop the build.
FIELDS(EventBubbleDidNotMatch)

struct EventIslandDetached : EventOf<51> {};
FIELDS(EventIslandDetached)

struct EventBattleModeHPHealed : EventOf<52> {
  PlayerHandle playerHealed;
  int32_t amount;
};
FIELDS(EventBattleModeHPHealed, playerHealed, amount)

struct EventBattleModeHPUpdated : EventOf<53> {};
// Carries no values, so a listener has to read the hit points for itself; only
// EventBattleModeHPHealed brings an amount.
FIELDS(EventBattleModeHPUpdated)

struct EventBattleModeScoreUpdated : EventOf<54> {};
FIELDS(EventBattleModeScoreUpdated)

inline constexpr int EventCount = 55;
// Valid ids go from 0 to EventCount - 1. The next new event takes 55 and raises the count to 56.
const std::type_info& GetEventType(int eventID);    // an id that isn't there is an error
// GetEventType throws on -1, so test for it before asking for the parent's type.
constexpr int GetParentEventID(int) { return -1; }  // no event has a parent

}  // namespace simulation
