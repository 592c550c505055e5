/*
 * Waits until the match's players are ready, then makes one timer column for each seat. The
 * match's objective tracker type picks the prefab, and whether the seat's player is a human at
 * this device picks the parent and the column's colors.
 */
#include "client/hud/notices/timer_columns_container.h"

#include "client/core/util/string_extensions.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(TimerColumnsContainer)

void TimerColumnsContainer::OnCreated() {
  // Heard once only, or a repeated event would add a second pair of columns.
  SubscribeToMatch<simulation::EventPlayersReady>(
      *this,
      [this](const auto& e) {
        const simulation::Frame& frame = PredictedFrame(*e.Game);
        const auto& view = ViewOf(frame.GameConfig().ObjectiveTrackerType);
        for (const int seat : {0, 1}) {
          const bool isOwned =
              PlayerUtils::IsPlayerLocalHuman(frame, lockstep::PlayerHandle::OfSeat(seat));
          Instantiate(view, isOwned ? localPlayerColumnParent : remotePlayerColumnParent)
              .Initialize(isOwned);
        }
      },
      {.Once = true});
}

const Asset<BaseTurnTimerColumnView>& TimerColumnsContainer::ViewOf(
    ObjectiveTrackerType type) const {
  // The battle mode has its own column, and the four others share the score one. A type without a
  // case ends in the error below.
  switch (type) {
    case ObjectiveTrackerType::Battle:
      return battleModeTimerViewPrefab;
    case ObjectiveTrackerType::Score:
    case ObjectiveTrackerType::Multiplier:
    case ObjectiveTrackerType::Laser:
    case ObjectiveTrackerType::SoloScore:
      return scoreModeTimerViewPrefab;
  }
  throw base::Error::OutOfRange(
      "type", base::NameOf(type),
      StringExtensions::Format("Objective tracker type {0} does not have a timer column assigned!",
                               base::NameOf(type)));
}

}  // namespace client
