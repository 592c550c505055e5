/*
 * Reads the seat's player record from the global state of the given frame.
 */
#include "client/hud/player_bound_ui.h"

#include "simulation/schema/frame.h"

namespace client {

simulation::BubblesPlayer PlayerBoundUI::Player(const simulation::Frame& frame) const {
  return frame.Global().Players[PlayerIndex];
}

}  // namespace client
