/*
 * Stops at the first thing that is missing, so the later checks can rely on a user and an avatar
 * being there.
 */
#include "client/core/util/user_utils.h"

#include <algorithm>

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client {

bool UserUtils::IsMissingRequiredInfo() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto user = data.UserData();
  const UserAvatar* avatar = data.GetCurrentAvatar();
  if (!user || user->displayName.empty() || !avatar) return true;
  const auto& owned = user->inventory.avatars;
  // The avatar has to be owned by its Id and to have a picture under its Asset; one without the
  // other isn't enough.
  return std::find(owned.begin(), owned.end(), avatar->Id) == owned.end() ||
         !ServiceLocator::BubbleSetService().BubbleSet().ProfilePictures.Contains(avatar->Asset);
}

}  // namespace client
