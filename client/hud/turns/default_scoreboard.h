// The bar at the top of a match: a half for the player at this device, and one for the opponent.
#pragma once

#include "client/hud/turns/scoreboard_player_ui.h"
#include "lockstep/frame/handles.h"

namespace simulation {
struct EventPlayersReady;
}

namespace client {

class DefaultScoreboard : public Component {
 public:
  Ref<ScoreboardPlayerUI> LocalPlayerUI;
  Ref<ScoreboardPlayerUI> RemotePlayerUI;  // may be none
  lockstep::PlayerHandle LocalPlayer, RemotePlayer;

  // Whoever isn't the local player has the other half.
  ScoreboardPlayerUI* GetPlayerUI(lockstep::PlayerHandle player) const {
    return player == LocalPlayer ? LocalPlayerUI : RemotePlayerUI;
  }

  void OnCreated() override;

 protected:
  // Both halves know their players.
  virtual void OnInitialized() {}

 private:
  void BindPlayers(const simulation::EventPlayersReady& e);

  friend FIELDS_OF(DefaultScoreboard, Component, LocalPlayerUI, RemotePlayerUI)
};

}  // namespace client
