/*
 * Writes and reads an InputsMessage with one function for both ways, and refuses more than
 * MaxPlayers players before it makes room for them.
 */
#include "lockstep/session/messages.h"

namespace lockstep {

void InputsMessage::Serialize(BitBuffer& stream) {
  stream.Serialize(Tick);
  auto count = static_cast<uint8_t>(Players.size());
  stream.Serialize(count);
  if (count > MaxPlayers) throw base::Error("the inputs of " + std::to_string(count) + " players");
  Players.resize(count);
  for (PlayerInput& player : Players) stream.Serialize(player);
  stream.Serialize(FirstChecksumTick);
  stream.Serialize(Checksums);
}

}  // namespace lockstep
