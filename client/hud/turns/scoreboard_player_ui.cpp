/*
 * Finds a player's picture in two steps: the avatar's id leads to its record in the game data, and
 * that record's asset name, not the id, leads to the sprite.
 */
#include "client/hud/turns/scoreboard_player_ui.h"

#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"
#include "simulation/schema/setup_records.h"

namespace client {

REGISTER_TYPE(ScoreboardPlayerUI)

Asset<Sprite> ScoreboardPlayerUI::AvatarOf(const simulation::RuntimePlayer& player) {
  const UserAvatar* avatar =
      ServiceLocator::DynamicGameData().GetAvatarByID(player.PlayerAvatarId.value_or(""));
  return BubbleSet::ProfilePictureWithFallback(avatar ? avatar->Asset : "");
}

}  // namespace client
