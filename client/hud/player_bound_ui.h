// The base of what belongs to one of the two players: pods, trays, halves of the scoreboard.
#pragma once

#include "client/names.h"
#include "engine/scene/component.h"
#include "simulation/schema/players.h"

namespace simulation {
class Frame;
}

namespace client {

class PlayerBoundUI : public Component {
 public:
  int PlayerIndex = 0;  // the seat

  // Once the match knows its players.
  virtual void Init(int playerIndex) { PlayerIndex = playerIndex; }

  simulation::BubblesPlayer Player(const simulation::Frame& frame) const;
  simulation::PlayerHandle Handle() const { return simulation::PlayerHandle::OfSeat(PlayerIndex); }

 private:
  friend FIELDS_OF(PlayerBoundUI, Component)
};

}  // namespace client
