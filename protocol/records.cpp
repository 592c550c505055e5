/*
 * Gives two records their text form, as indented JSON, and looks up a reward's quantity by its
 * type.
 */
#include "protocol/game_over.h"
#include "protocol/protocol_deserializer.h"

namespace protocol {

std::string UserData::ToString() const { return ProtocolDeserializer::Serialize(*this, true); }

std::string GameOverResponseData::ToString() const {
  return ProtocolDeserializer::Serialize(*this, true);
}

int32_t GameOverResponseData::GetRewardValue(RewardType type) const {
  // The first match counts, later ones aren't added.
  for (const RewardContainer& reward : rewards)
    if (reward.type == type) return reward.quantity;
  return 0;
}

}  // namespace protocol
