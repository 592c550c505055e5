#pragma once

#include "client/meta/trophy_road/trophy_road_main_menu_view.h"
#include "client/presentation/screens/managed_screen.h"

namespace client {

// The screen that road and boards go back to. The menu page stands beneath it, so it may have no view
// of its own.
class TrophyRoadMainMenuScreen : public ManagedScreen {
 public:
  TrophyRoadMainMenuView* TrophyRoadView() const { return trophyRoadView; }
  void Show(bool instant = false, Action onComplete = {}) override;

 private:
  Ref<TrophyRoadMainMenuView> trophyRoadView;

  friend FIELDS_OF(TrophyRoadMainMenuScreen, ManagedScreen, trophyRoadView)
};

}  // namespace client
