/*
 * Opens the season's info screen on a click, with the properties last handed to the button. The
 * click is connected at the start and removed at destruction.
 */
#include "client/meta/seasons/show_season_info_button.h"

#include "client/core/services/service_locator.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ShowSeasonInfoButton)

void ShowSeasonInfoButton::OnStarted() {
  button->ClickAction.Add(this, &ShowSeasonInfoButton::ShowSeasonInfoScreen);
}

void ShowSeasonInfoButton::OnDestroyed() {
  // The button may already be gone when this component is destroyed. The pair must match the one
  // given to Add.
  if (button) button->ClickAction.Remove(this, &ShowSeasonInfoButton::ShowSeasonInfoScreen);
}

void ShowSeasonInfoButton::ShowSeasonInfoScreen() {
  if (seasonInfoProperties)
    ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::SeasonInfo,
                                                      *seasonInfoProperties);
}

}  // namespace client
