/*
 * Starts the countdown to a season's end, or switches it off for the league without seasons.
 */
#include "client/meta/seasons/season_timer_view.h"

#include "engine/scene/type.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(SeasonTimerView)

void SeasonTimerView::Set(int64_t endDate, const LeagueData& leagueData,
                          std::function<void()> onTimerFinished) {
  const bool hasSeasons = leagueData.Type() != LeagueType::Starter;
  if (rootDisplay) rootDisplay->SetActive(hasSeasons);
  // The callback is dropped here and will not be called.
  if (!hasSeasons) return seasonTimer->SetEnabled(false);
  seasonTimer->Set(endDate, std::move(onTimerFinished));
  // Laid out anew after the countdown has been set, not before.
  for (const Ref<UiObject>& rectangle : rectsToRebuild) RebuildNow(*rectangle);
}

}  // namespace client
