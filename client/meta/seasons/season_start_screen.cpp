/*
 * Presents the new season and tells its opener as soon as it starts to hide. The properties must
 * be set before Show.
 */
#include "client/meta/seasons/season_start_screen.h"

#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(SeasonStartScreen)

void SeasonStartScreen::SetUserObject(const std::any& userObject) {
  if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
}

void SeasonStartScreen::Show(bool instant, Action onComplete) {
  ManagedScreen::Show(instant, std::move(onComplete));
  // Checks the properties for the lines below too: value() throws if there are none.
  leagueView->Set(props.value().LeagueData.Id, false);
  seasonTimer->Set(props->SeasonState.EndDate, props->LeagueData);
  seasonNameView->Set(props->SeasonState.Name);
}

void SeasonStartScreen::Hide(Action onComplete, bool instant) {
  // Comes before the base class hides anything. In a season change this call finishes the change,
  // so its caller goes on first.
  if (props && props->OnHideScreen) props->OnHideScreen();
  ManagedScreen::Hide(std::move(onComplete), instant);
}

}  // namespace client
