/*
 * Shows one screen of the app through its screen manager when the component starts, and takes all
 * screens down when it ends. The screen type in Opens decides what is passed along: record()
 * builds sample properties for that type and wraps them in a std::any. Type and properties go to
 * ShowScreen() together, so a case added here has to return the struct which that screen expects.
 */
#include "apps/game/flow_page.h"

#include "client/core/services/service_locator.h"
#include "client/flow/popups/booster_info_popup.h"
#include "client/flow/popups/dev_menu_screen.h"
#include "client/flow/popups/forced_confirmation_popup.h"
#include "client/flow/popups/player_profile_editor_screen.h"
#include "client/flow/stars/star_upgrade_pop_up.h"
#include "client/online/matchmaking/i_matchmaking_service.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/popups/error_screen.h"
#include "client/presentation/popups/state_error_screen.h"

namespace game {

using namespace client;

REGISTER_TYPE(FlowPage)

void FlowPage::OnStarted() { ServiceLocator::ScreenManagerService().ShowScreen(Opens, record()); }

void FlowPage::OnDestroyed() {
  // The services can end before the page does. Then there is no screen manager left to ask.
  if (ServiceLocator::ServicesController)
    ServiceLocator::ScreenManagerService().DestroyAllScreens();
}

std::any FlowPage::record() const {
  switch (Opens) {
    case ScreenType::Error:
      return ErrorScreen::Properties{IMatchmakingService::FailedText, "Ok", false};
    case ScreenType::StateError:
      return StateErrorScreen::Properties{};
    case ScreenType::ForcedConfirmation:
      return ForcedConfirmationPopup::Properties{"Please update the game to play on.", {}};
    case ScreenType::DevMenu:
      return DevMenuScreen::Properties{Menu, {}};
    case ScreenType::BubbleInfoPopup:
      return BoosterInfoPopupProperties{BoosterType::DadorovArarezez};
    case ScreenType::PlayerProfile:
      return PlayerProfileEditorScreen::Properties{};
    case ScreenType::WhatsNew:
      return Pictures;
    case ScreenType::UpgradePopUp: {
      StarUpgradePopUp::UpgradePopUpProperties levels{{}, 4, 5};
      // Both powers rise evenly: level 4 gets 900 + 400 = 1300 and 90 + 40 = 130, level 5 gets
      // 1400 and 140.
      for (int level = 1; level <= 10; ++level)
        levels.BoosterPowerConfigs.push_back({level, 900 + 100 * level, 90 + 10 * level, 1});
      return levels;
    }
    // Types without a case, None among them, are opened with an empty std::any.
    default:
      return {};
  }
}

}  // namespace game
