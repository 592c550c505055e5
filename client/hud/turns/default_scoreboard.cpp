/*
 * Waits until the match's players are ready, then works out who is local and who is the opponent,
 * and gives each half its seat.
 */
#include "client/hud/turns/default_scoreboard.h"

#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(DefaultScoreboard)

void DefaultScoreboard::OnCreated() { SubscribeToMatch(*this, &DefaultScoreboard::BindPlayers); }

void DefaultScoreboard::BindPlayers(const simulation::EventPlayersReady& e) {
  const simulation::Frame& frame = PredictedFrame(*e.Game);
  LocalPlayer = PlayerUtils::GetLocalHumanPlayerRef(frame);
  RemotePlayer = PlayerUtils::GetOpponentPlayerRef(frame);
  LocalPlayerUI->Init(LocalPlayer.Seat());
  if (RemotePlayerUI) RemotePlayerUI->Init(RemotePlayer.Seat());
  // Comes last because the derived Scoreboard reads both handles here to pick its multipliers.
  OnInitialized();
}

}  // namespace client
