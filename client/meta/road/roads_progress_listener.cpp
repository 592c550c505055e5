/*
 * Opens the trophy road by itself if rewards are waiting there when this component starts.
 */
#include "client/meta/road/roads_progress_listener.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

REGISTER_TYPE(RoadsProgressListener)

void RoadsProgressListener::OnStarted() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  // Checked once only: rewards that come later don't open the screen from here.
  if (!modules || !modules->TrophyRoad || modules->TrophyRoad->Claimables().empty()) return;
  // The screen is shown a frame later, not in the middle of this start.
  GenericExtensions::NextFrame(
      *this, [] { ServiceLocator::ScreenManagerService().ShowScreen(ScreenType::TrophyRoad); });
}

}  // namespace client
