// A player's knick-knacks: a button for each, in a row that slides in and out.
#pragma once

#include "client/hud/player_bound_ui.h"

namespace client {

class PlayerKnickKnacks : public PlayerBoundUI {
  friend FIELDS_OF(PlayerKnickKnacks, PlayerBoundUI)
};

}  // namespace client
