// Holds the one catalogue of bubbles, and shows each player the match from their own side: where the
// person at this device has the second seat, the two main colours and the two seats are swapped.
#pragma once

#include <cstdint>

#include "client/core/services/service.h"
#include "lockstep/frame/handles.h"

namespace lockstep {
class MatchSimulation;
}

namespace client {

class BubbleSet;

class IBubbleSetService : public IService {
 public:
  virtual client::BubbleSet& BubbleSet() const = 0;
  // From here on it is known on which side the player sits.
  virtual void OnSimGameStarted(const lockstep::MatchSimulation& game) = 0;
  // The colour to show. Types whose catalogue entry says so keep theirs.
  virtual uint8_t InvertSubtype(BubbleType type, uint8_t subType) const = 0;
  virtual uint8_t InvertSubtype(uint8_t subType) const = 0;
  // The seat to show it at: the player's own is 0.
  virtual int InvertPlayer(lockstep::PlayerHandle player) const = 0;
};

}  // namespace client
