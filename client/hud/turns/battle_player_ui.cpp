/*
 * Adds the player's name, avatar, title and league to the scoreboard side, read once from the
 * predicted frame in Init.
 */
#include "client/hud/turns/battle_player_ui.h"

#include "client/core/services/service_locator.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BattlePlayerUI)

void BattlePlayerUI::Init(int playerIndex) {
  ScoreboardPlayerUI::Init(playerIndex);
  const simulation::Frame* frame = PredictedFrame();
  const simulation::RuntimePlayer* player = frame ? frame->GetPlayerData(Handle()) : nullptr;
  // Without a frame or data for this seat the views keep what they show.
  if (!player) return;
  userNameView->Set(PlayerUtils::NameOf(Handle(), *player));
  userAvatarView->Set(AvatarOf(*player));
  const UserTitle* title =
      ServiceLocator::DynamicGameData().GetTitleByID(player->PlayerTitle.value_or(""));
  // A title that isn't found shows as blank text.
  userTitleView->Set(title ? title->Text : "");
  leagueView->Set(static_cast<LeagueID>(player->LeagueID), false);
}

}  // namespace client
