/*
 * Shows the season's reward list beside the player's picture, name and trophies. All is filled in
 * SetUserObject, which takes the leaderboard from the caller's Properties and the player from the
 * dynamic game data. The controller has to hold its rows before the list reloads, and the list has
 * to be laid out before it scrolls to the player.
 */
#include "client/meta/boards/season_reward_screen.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/formatting_utils.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "client/presentation/screens/user_object.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

REGISTER_TYPE(SeasonRewardScreen)

void SeasonRewardScreen::Describe(engine::Type<SeasonRewardScreen>& type) {
  type.Operation("OnClose", &SeasonRewardScreen::OnClose);
}

void SeasonRewardScreen::SetUserObject(const std::any& userObject) {
  scroller->SetSource(scrollerController);
  // Anything but Properties leaves the controller's rows as they were.
  if (const auto* given = RecordOf<Properties>(userObject))
    scrollerController->SetData(given->TrophyRoadLeaderboard);
  scroller->Reload();
  // Lays the content out at once, so that the scroll below works with the new rows' sizes.
  RebuildNow(scroller->Content());
  scroller->ScrollTo(scrollerController->CurrentItemIndex, 1, 1, scrollDuration)
      .SetEase(Ease::OutQuint);

  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const UserAvatar* avatar = data.GetCurrentAvatar();
  profileImage->SetSprite(BubbleSet::ProfilePictureWithFallback(avatar ? avatar->Asset : ""));
  const auto user = data.UserData();
  playerName->SetText(user ? user->displayName : "");
  const auto modules = data.ModulesData();
  // Each step is tested before the next is followed; if modules, trophy road or season is missing,
  // the trophies show as 0.
  const bool hasSeason = modules && modules->TrophyRoad && modules->TrophyRoad->ActiveSeason;
  trophies->SetText(FormattingUtils::FormatTrophies(
      hasSeason ? modules->TrophyRoad->ActiveSeason->Trophies : 0, true));
}

void SeasonRewardScreen::OnClose() { ServiceLocator::ScreenManagerService().HideScreen(Type); }

}  // namespace client
