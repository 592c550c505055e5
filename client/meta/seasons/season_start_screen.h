// A new season begins.
#pragma once

#include <functional>
#include <optional>

#include "client/meta/leagues/league_view.h"
#include "client/meta/seasons/season_timer_view.h"
#include "client/meta/trophy_road/season_name_view.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// The last screen of a season change; its callback from Hide is what ends the chain.
class SeasonStartScreen : public ManagedScreen {
 public:
  // Given through SetUserObject before Show and kept as a copy.
  struct Properties {
    protocol::LeagueData LeagueData;
    protocol::SeasonState SeasonState;
    std::function<void()> OnHideScreen;  // as it begins to go
  };

  void Show(bool instant = false, Action onComplete = {}) override;
  // Reports to OnHideScreen whichever way the screen is closed, as long as the call comes through
  // here.
  void Hide(Action onComplete = {}, bool instant = false) override;
  void SetUserObject(const std::any& userObject) override;

 private:
  // Empty until a matching record arrives; Hide then skips the callback.
  std::optional<Properties> props;
  Ref<LeagueView> leagueView;
  Ref<SeasonTimerView> seasonTimer;
  Ref<SeasonNameView> seasonNameView;

  friend FIELDS_OF(SeasonStartScreen, ManagedScreen, leagueView, seasonTimer, seasonNameView)
};

}  // namespace client
