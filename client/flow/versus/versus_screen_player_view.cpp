/*
 * Fills a player's card: name, league and progress go straight to their views, while avatar and
 * title are first looked up by id in the game data.
 */
#include "client/flow/versus/versus_screen_player_view.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(VersusScreenPlayerView)

void VersusScreenPlayerView::Init(const VersusPlayerInfo& playerInfo) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  userNameView->Set(playerInfo.Name);
  const UserAvatar* avatar = data.GetAvatarByID(playerInfo.AvatarId);
  userAvatarView->Set(BubbleSet::ProfilePictureWithFallback(avatar ? avatar->Asset : ""));
  // An id that isn't found gives an empty text, as the avatar above gives an empty asset.
  const UserTitle* title = data.GetTitleByID(playerInfo.PlayerTitle);
  userTitleView->Set(title ? title->Text : "");
  leagueView->Set(playerInfo.LeagueID, false);
  trophiesView->Set(playerInfo.Progress);
}

}  // namespace client
