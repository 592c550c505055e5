/*
 * Turns colours and seats round so that the local player sees the match from seat 0.
 * OnSimGameStarted sets the flag for the match, and the Invert methods read it.
 */
#include "client/online/host/bubble_set_service.h"

#include "lockstep/session/match_simulation.h"

namespace client {

void BubbleSetService::OnSimGameStarted(const lockstep::MatchSimulation& game) {
  invertDominantColor = game.GetLocalPlayers().at(0) != 0;
}

uint8_t BubbleSetService::InvertSubtype(BubbleType type, uint8_t subType) const {
  const BubbleConfig* config = bubbleSet->BubbleDef(type);
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound, "No bubble config for " + base::NameOf(type));
  return config->InvertDominantColor ? InvertSubtype(subType) : subType;
}

uint8_t BubbleSetService::InvertSubtype(uint8_t subType) const {
  // With the flag set, 0 becomes 1 and 1 becomes 0, while 2 and up stay.
  return invertDominantColor && subType <= 1 ? 1 - subType : subType;
}

int BubbleSetService::InvertPlayer(lockstep::PlayerHandle player) const {
  return invertDominantColor ? 1 - player.Seat() : player.Seat();
}

}  // namespace client
