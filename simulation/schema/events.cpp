/*
 * Turns an event's number into the C++ type that stands for it. GetEventType looks the number up
 * in a table that TypesById fills from a list of types kept by hand, and AreAllByNumber checks
 * that list at compile time. A new event therefore needs its struct, its place in the list and a
 * higher EventCount together.
 */
#include "simulation/schema/events.h"

#include <array>

namespace simulation {

namespace {

// The fold goes from left to right and stops at the first mismatch: without event 7, the next
// type's 8 meets a 7. A list that lacks only its last event passes the fold with next at 54 and
// then fails against EventCount.
template <class... Events>
constexpr bool AreAllByNumber() {
  int next = 0;
  return ((Events::Id == next++) && ...) && next == EventCount;
}

template <class... Events>
std::array<const std::type_info*, EventCount> TypesById() {
  static_assert(AreAllByNumber<Events...>(),
                "all events have to stand below, in the order of their numbers, and in EventCount");
  return {&typeid(Events)...};
}

}  // namespace

const std::type_info& GetEventType(int eventID) {
  // Built on the first call and kept. What typeid refers to lives until the program ends, so the
  // stored pointers stay valid.
  static const auto types = TypesById<
      EventOnEngineerBubbleAdded, EventDadorovArarezezEndSuperPower,
      EventDadorovArarezezStartSuperPower, EventGunnerBubbleCreated, EventBubbleMatched,
      EventBubbleAction1, EventBubbleAction2, EventBubbleAction3, EventBubbleAddedToTray,
      EventBubbleRemovedFromTray, EventBubbleLaunched, EventBubbleLaunchStage,
      EventBubbleSelectedInTray, EventClearBubbleSelection, EventRequestBubbleShake,
      EventBubbleShuffled, EventBubbleHitIllegalRow, EventExcessRowDetached, EventBubbleCollided,
      EventBubbleDied, EventBombUpdated, EventBubbleExpired, EventBubbleRipple, EventBubbleHit,
      EventExtraMove, EventMultiplierUpdated, EventMultiplierCollected, EventBubbleAttached,
      EventTurnEnded, EventTurnStarted, EventMoveCompleted, EventPlayersReady, EventGameOver,
      EventWaitingForPlayerAction, EventShiftBoard, EventGameStateChanged, EventMatch,
      EventBoosterCharged, EventBoosterChargedFromMatch, EventScore, EventTrayUpdated,
      EventUpdateBooster, EventBoosterSelected, EventLauncherFired, EventPlayBoosterAnimation,
      EventOnBallisticTargetUpdated, EventAutoLaunchedBooster, EventTimeAdded, EventKnickKnack,
      EventScissorsKnickKnackCut, EventBubbleDidNotMatch, EventIslandDetached,
      EventBattleModeHPHealed, EventBattleModeHPUpdated, EventBattleModeScoreUpdated>();
  // Has to come before the cast below, which would turn -1 into a huge index.
  if (eventID < 0 || eventID >= EventCount)
    throw base::Error::OutOfRange("eventID", std::to_string(eventID),
                                  "there is no event of that id");
  return *types[static_cast<size_t>(eventID)];
}

}  // namespace simulation
