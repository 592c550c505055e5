#include "client/online/matchmaking/map_choice.h"

namespace client {

using protocol::Get;

std::string ChooseMap(const std::string& ownMapId, const protocol::RoomMember& self,
                      const protocol::RoomMember* other) {
  if (!other || Get<int32_t>(other->Properties, "Progress") >=
                    Get<int32_t>(self.Properties, "Progress"))
    return ownMapId;
  return Get<std::string>(other->Properties, "MapId");
}

}  // namespace client
