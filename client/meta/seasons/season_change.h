// Leads the player from an ended season into the new one: its end, the claim of what it brought, the
// rewards, the new season. Each step begins when the one before it has been seen or answered.
//
//   seasonChange = Make<SeasonChange>();
//   seasonChange->HandleSeasonChange(ended, active, [this] { GoOn(); });
//
// Whoever makes one keeps it alive until it has finished.
#pragma once

#include <functional>
#include <optional>

#include "client/names.h"
#include "engine/scene/tracked.h"
#include "protocol/season.h"

namespace client {

enum class SeasonChangeState {
  ShowingPreviousSeason,
  ClaimPreviousSeasonRewards,
  ShowingPreviousSeasonRewards,
  ShowingCurrentSeason,
  Finished,
};
ENUM_NAMES(SeasonChangeState, ShowingPreviousSeason, ClaimPreviousSeasonRewards,
           ShowingPreviousSeasonRewards, ShowingCurrentSeason, Finished)

class SeasonChange : public Tracked {
 public:
  SeasonChangeState CurrentState = SeasonChangeState::ShowingPreviousSeason;

  void HandleSeasonChange(std::optional<SeasonState> prevSeason,
                          std::optional<SeasonState> activeSeason,
                          std::function<void()> newOnComplete);
  // Goes on with that step. A finished change stays finished.
  void ApplyState(SeasonChangeState state);
  // Hides what it shows. Nobody is called.
  void CancelSeasonState();
  void HandleFinish();
  void Dispose();

 private:
  void showPreviousSeason();
  void claimPreviousSeasonRewards();
  void showPreviousSeasonRewards();
  void showCurrentSeason();
  // For what comes later: nothing once the change has finished or is gone.
  std::function<void()> then(SeasonChangeState state);

  std::optional<SeasonState> activeSeasonState, previousSeasonState;
  std::function<void()> onComplete;
};

}  // namespace client
