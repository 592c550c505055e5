/*
 * Dresses a badge in the look that the table holds for its league; None hides it and is never
 * looked up.
 */
#include "client/meta/leagues/league_view.h"

#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeagueView)

void LeagueView::Set(LeagueID leagueID, bool isPreviousLeague) {
  // Also switches the badge on again after an earlier None.
  Object().SetActive(leagueID != LeagueID::None);
  if (leagueID == LeagueID::None) return;
  const LeagueViewData& look = leagueViewDataByViewById->GetLeagueViewData(leagueID);
  icon->SetSprite(look.Icon);
  background->SetSprite(look.Background);
  if (title) {
    title->SetText(look.Title);
    if (isPreviousLeague) title->SetColor(previousLeagueColor);
  }
  if (panel) panel->SetSprite(look.Panel);
}

}  // namespace client
